#pragma once

#include <memory>

#include "engine/graphics/mesh_renderer.h"

namespace game {

/// A light inside the clouds of a `SecondCameraEffect`. Its object must be on a layer of that
/// effect's `glowMask`. The light is drawn as a sphere, which this component creates and destroys.
class LightVolume : public engine::Behaviour {
public:
    /// Distance from the light's centre, in world units, up to which the light has full strength.
    /// Each update clamps this value to at least 0.
    float innerRadius = 0.0f;
    /// Distance from the light's centre, in world units, at which the light ends. Each update
    /// clamps this value to at least `innerRadius`.
    float outerRadius = 10.0f;
    engine::Color color = engine::Color::white;
    float intensity = 0.2f;
    /// Whether to draw spheres with both radii, for debugging.
    bool drawGizmo = false;

    static void Describe(engine::Type<LightVolume>& type);

private:
    void Awake();
    void Enable();
    void Disable();
    void Destroy();
    void Update();

    std::unique_ptr<engine::Material> material_;
    engine::Ref<engine::GameObject> sphere_;
};

}  // namespace game
