#pragma once

#include <optional>
#include <vector>

#include "engine/math/curve.h"
#include "engine/math/vector.h"
#include "engine/object/ref.h"
#include "engine/object/type.h"
#include "engine/particles/min_max.h"

namespace engine {

class Renderer;
class Transform;

/// What the particles stay behind with when their system moves.
enum class ParticleSystemSimulationSpace {
    /// Nothing: they move along.
    Local = 0,
    /// The world.
    World = 1,
    /// Another object.
    Custom = 2,
};

/// How a system runs, and what its particles begin with. In seconds and units.
struct ParticleMain {
    /// How long it emits, or how soon it begins again.
    float duration = 5.0f;
    bool loop = true;
    /// Begins as if it had run for long, and without delay: smoke, snow. Only for those that loop.
    bool prewarm = false;
    /// Plays whenever the system is switched on.
    bool playOnAwake = true;
    MinMaxCurve startDelay = 0.0f;

    MinMaxCurve startLifetime = 5.0f;
    MinMaxCurve startSpeed = 5.0f;
    MinMaxCurve startSize = 1.0f;
    /// In degrees.
    MinMaxCurve startRotation = 0.0f;
    MinMaxGradient startColor = Color::white;

    /// 1 pulls as the earth does.
    float gravityModifier = 0.0f;
    /// 0 freezes everything.
    float simulationSpeed = 1.0f;
    ParticleSystemSimulationSpace simulationSpace = ParticleSystemSimulationSpace::Local;
    /// Null: the world.
    Ref<Transform> customSimulationSpace;
    /// With so many alive, none is emitted.
    int maxParticles = 1000;

    static void Describe(Type<ParticleMain>& type);
};

/// Many particles at once. Content writes `[time, count]` or `[time, from, to]`.
struct ParticleBurst {
    /// In seconds from the beginning of each run.
    float time = 0.0f;
    int16_t minCount = 0;
    int16_t maxCount = 0;
};
void ReadValue(ParticleBurst& value, const ContentNode& node, ContentReader& reader);

/// When particles appear.
struct ParticleEmission {
    bool enabled = true;
    /// Particles a second.
    MinMaxCurve rateOverTime = 10.0f;
    /// Particles for each unit that the system moves.
    MinMaxCurve rateOverDistance = 0.0f;
    std::vector<ParticleBurst> bursts;

    static void Describe(Type<ParticleEmission>& type);
};

enum class ParticleSystemShapeType {
    /// From its middle outwards.
    Sphere = 0,
    /// From a disc forwards, and outwards by up to `angle`.
    Cone = 1,
    /// Forwards.
    Box = 2,
    /// In the plane that looks forwards, from its middle outwards.
    Circle = 3,
    /// From the surface of what a renderer shows, away from it.
    MeshRenderer = 13,
    SkinnedMeshRenderer = 14,
};

/// Where particles appear and which way they fly. Without it, that is the object's place, and
/// forwards.
struct ParticleShape {
    bool enabled = true;
    ParticleSystemShapeType shapeType = ParticleSystemShapeType::Cone;
    /// Of the sphere, the cone and the circle.
    float radius = 1.0f;
    /// Which part of the radius they come from: 0 is the edge alone, 1 all.
    float radiusThickness = 1.0f;
    /// Of the cone, in degrees from its axis.
    float angle = 25.0f;
    /// Of the box.
    Vector3 size = Vector3::one;
    /// Whose surface the last two types take, of whichever kind it is. Without one, particles
    /// appear as if there were no shape.
    Ref<Renderer> renderer = nullptr;

    bool isSurface() const {
        return enabled && (shapeType == ParticleSystemShapeType::MeshRenderer ||
                           shapeType == ParticleSystemShapeType::SkinnedMeshRenderer);
    }

    static void Describe(Type<ParticleShape>& type);
};

/// Multiplies the color that a particle began with, from its birth to its end. Content writes the
/// gradient alone.
struct ParticleColorOverLifetime {
    bool enabled = false;

    bool hasGradient() const { return gradient_.has_value(); }
    /// An `Error` when there is none.
    const Gradient& gradient() const;
    void SetGradient(Gradient gradient) { gradient_ = std::move(gradient); }
    /// Null when colors stay as they are.
    const Gradient* shownGradient() const { return enabled && gradient_ ? &*gradient_ : nullptr; }

private:
    std::optional<Gradient> gradient_;
};
void ReadValue(ParticleColorOverLifetime& value, const ContentNode& node, ContentReader& reader);

/// Has particles hit the colliders of the world, but for triggers. Whoever stands beside the system
/// and takes part in `ParticleCollisionCallback` is told. Content that has it switches it on.
struct ParticleCollision {
    bool enabled = false;
    /// How much of its speed towards the surface takes a particle away from it again.
    float bounce = 1.0f;
    /// How much of its speed it loses.
    float dampen = 0.0f;
    /// How much of its life it loses; 1 ends it.
    float lifetimeLoss = 0.0f;

    static void Describe(Type<ParticleCollision>& type);
};
void ReadValue(ParticleCollision& value, const ContentNode& node, ContentReader& reader);

/// Each particle draws a band behind it, which gets thin and fades. The renderer's `trailMaterial`
/// shows it. Content that has it switches it on.
struct ParticleTrails {
    bool enabled = false;
    /// For how many seconds its way stays to be seen. It ends with the particle.
    float lifetime = 0.5f;
    /// As a part of the particle's size.
    float width = 1.0f;

    static void Describe(Type<ParticleTrails>& type);
};
void ReadValue(ParticleTrails& value, const ContentNode& node, ContentReader& reader);

/// Parts the texture, for particles that change their look or differ in it.
struct ParticleTextureSheet {
    /// Columns and rows, `mostTiles` of each at most; the first tile is the upper left one.
    Vector2Int tiles{1, 1};
    static constexpr int mostTiles = 64;
    /// Each particle keeps one tile. Otherwise it shows them all, one after the other.
    bool isRandom = false;

    static void Describe(Type<ParticleTextureSheet>& type);
};
void ReadValue(ParticleTextureSheet& value, const ContentNode& node, ContentReader& reader);

}  // namespace engine
