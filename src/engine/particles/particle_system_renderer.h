#pragma once

#include "engine/graphics/assets/mesh.h"
#include "engine/graphics/renderer.h"

namespace engine {

class ParticleSystem;
struct Particle;

/// Which way particles face.
enum class ParticleSystemRenderSpace {
    /// The camera.
    View = 0,
    /// Back along the world's z axis.
    World = 1,
    /// Back along that of their object: turned to lie on the ground, they do so too.
    Local = 2,
};

/// Shows the particles of the `ParticleSystem` beside it.
class ParticleSystemRenderer : public Renderer {
public:
    ParticleSystemRenderSpace alignment = ParticleSystemRenderSpace::View;
    /// Above 0, particles point where they fly, and are longer by the way that they make in so many
    /// seconds: sparks, rain. One that stands still doesn't show.
    float velocityScale = 0.0f;

    /// What trails are made of: the second of its materials. Null: they don't show.
    Ref<Material> trailMaterial() const;
    void SetTrailMaterial(Ref<Material> material);

    void TurnTo(const Camera& camera) const override;
    Mesh* shownMesh() const override;
    const Matrix4x4& localToWorld() const override { return Matrix4x4::identity; }
    const char* defaultMaterial() const override { return "particle"; }

    static void Describe(Type<ParticleSystemRenderer>& type);

private:
    Quaternion Facing(const Camera& camera) const;

    mutable Ref<ParticleSystem> system_;
    /// Turned towards the camera that looked last; in the world.
    mutable Mesh mesh_;
};

}  // namespace engine
