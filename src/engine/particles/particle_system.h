#pragma once

#include <optional>
#include <span>
#include <vector>

#include "engine/math/matrix.h"
#include "engine/math/random.h"
#include "engine/object/behaviour.h"
#include "engine/particles/mesh_surface.h"
#include "engine/particles/particle_modules.h"

namespace engine {

/// One of many small pictures. Its place, speed and size are those of the simulation space.
struct Particle {
    Vector3 position;
    /// From 0 at its birth to 1 at its end.
    float age = 0.0f;
    Vector3 velocity;
    float agePerSecond = 0.0f;
    /// In degrees, from where the renderer has it face. Most turn about z alone.
    Vector3 rotation;
    /// About z, in degrees a second.
    float spin = 0.0f;
    float startSize = 0.0f;
    Color32 startColor;
    /// Stays the same for its life.
    uint32_t randomSeed = 0;
};

/// What particles emitted by hand have of their own; the system gives them all else.
struct EmitParams {
    /// In the simulation space.
    std::optional<Vector3> position;
    std::optional<Vector3> rotation3D;
};

/// Where a particle hit something, and what its velocity was. All in the world.
struct ParticleCollisionEvent {
    Vector3 intersection;
    /// Of the surface.
    Vector3 normal;
    Vector3 velocity;
};

/// Comes to all that stand beside a system when its particles have hit an object, once for each.
/// `GetCollisionEvents` tells more.
struct ParticleCollisionCallback : Callback<GameObject&> {};

/// Emits particles that fly, change and vanish: sparks, smoke, magic. The
/// `ParticleSystemRenderer` beside it shows them.
///
/// Its numbers are its own: `Random` is left alone, and a run can be repeated.
class ParticleSystem : public Behaviour {
public:
    ParticleMain main;
    ParticleEmission emission;
    ParticleShape shape;

    // What changes from a particle's birth (0) to its end (1).
    ParticleColorOverLifetime colorOverLifetime;
    /// Both multiply what the particle began with.
    AnimationCurve sizeOverLifetime{{{0.0f, 1.0f}}};
    AnimationCurve speedOverLifetime{{{0.0f, 1.0f}}};
    /// In degrees a second.
    MinMaxCurve rotationOverLifetime = 0.0f;

    ParticleCollision collision;
    ParticleTrails trails;
    ParticleTextureSheet textureSheet;

    /// Emits from its beginning; one that emits already goes on. Like the others, it does the same
    /// to all systems below it.
    void Play(bool withChildren = true);
    /// Emits no more. Particles that are there live on to their end.
    void Stop(bool withChildren = true);
    /// Takes all particles away.
    void Clear(bool withChildren = true);
    /// Emits so many now, even when it is stopped or its emission is off.
    void Emit(int count) { Emit({}, count); }
    void Emit(const EmitParams& params, int count);

    /// Emits, or has particles left.
    bool IsAlive(bool withChildren = true) const;
    /// Neither emits nor has particles left.
    bool isStopped() const { return !isEmitting_ && particles_.empty(); }
    int particleCount() const { return static_cast<int>(particles_.size()); }

    /// The oldest first.
    const std::vector<Particle>& particles() const { return particles_; }
    /// Copies as many as fit, and gives their number.
    int GetParticles(std::span<Particle> particles) const;
    /// Has the first `count` of these in place of its own.
    void SetParticles(std::span<const Particle> particles, int count);
    /// What one of them began with, changed by its age.
    Color32 GetCurrentColor(const Particle& particle) const;
    float GetCurrentSize(const Particle& particle) const;

    /// Replaces what the list holds by the hits on the object during the latest frame, and gives
    /// their number.
    int GetCollisionEvents(const GameObject& other,
                           std::vector<ParticleCollisionEvent>& events) const;

    /// Where a particle with a trail has been.
    struct Path {
        struct Point {
            Vector3 position;
            /// In seconds.
            float age;
        };
        uint32_t randomSeed;
        /// The oldest first.
        std::vector<Point> points;
    };
    /// In the order of the particles, as they were when the system moved last.
    const std::vector<Path>& paths() const { return paths_; }

    /// From the simulation space to the world.
    Matrix4x4 spaceToWorld() const;
    /// How much larger a matrix makes particles.
    static float ScaleOf(const Matrix4x4& matrix);

    static void Describe(Type<ParticleSystem>& type);

private:
    friend class Frame;

    /// What holds for a step of the simulation.
    struct Step;
    struct Birth;
    struct Hit {
        Ref<GameObject> other;
        ParticleCollisionEvent event;
    };

    static void AdvanceAll();

    void Show();
    void Hide();
    void Start();
    void Join();
    void Advance();
    /// The system's object has moved by so much in the world.
    void Simulate(float seconds, const Vector3& movement);
    Step StepOf(float seconds, const Vector3& movement) const;
    void Move(const Step& step);
    void Collide(const Step& step);
    void TellCollisions();
    void FollowPaths(float seconds);
    void Emit(const Step& step);
    /// Emits what falls into a part of the step that ended `ago` seconds before the step's end.
    void EmitDuring(float seconds, float ago, const Step& step);
    /// False when there was no room for it, or its life is over already.
    bool Add(float ago, const Step& step);
    Birth FindBirth(const Step& step);
    float Draw() { return static_cast<float>(numbers_.NextDouble()); }
    float Draw(const MinMaxCurve& curve) { return curve.Evaluate(Draw(), time_ / main.duration); }

    template <class Call>
    void ForFamily(bool withChildren, Call call) const;

    std::vector<Particle> particles_;
    std::vector<Path> paths_;
    std::vector<Hit> hits_;
    MeshSurface surface_;
    RandomGenerator numbers_{0};
    bool isEmitting_ = false;
    /// The next step is the first since `Play`.
    bool isNew_ = false;
    /// In seconds since the current run began; below 0 while it waits for the first.
    float time_ = 0.0f;
    /// The part of a particle that is due already.
    float due_ = 0.0f;
    Vector3 lastPosition_;
};

}  // namespace engine
