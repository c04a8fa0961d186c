#pragma once

#include <vector>

#include "engine/graphics/particles/particle_modules.h"
#include "engine/math/matrix.h"
#include "engine/math/random.h"
#include "engine/object/behaviour.h"

namespace engine {

/// One of many small pictures. Its place, speed and size are those of the simulation space.
struct Particle {
    Vector3 position;
    /// From 0 at its birth to 1 at its end.
    float age = 0.0f;
    Vector3 velocity;
    float agePerSecond = 0.0f;
    float size = 0.0f;
    /// In degrees, and degrees a second.
    float rotation = 0.0f;
    float spin = 0.0f;
    Color32 startColor;
    /// Stays the same for its life.
    uint32_t randomSeed = 0;
};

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

    ParticleTextureSheet textureSheet;

    /// Emits from its beginning; one that emits already goes on. Like the others, it does the same
    /// to all systems below it.
    void Play(bool withChildren = true);
    /// Emits no more. Particles that are there live on to their end.
    void Stop(bool withChildren = true);
    /// Takes all particles away.
    void Clear(bool withChildren = true);

    /// Emits, or has particles left.
    bool IsAlive(bool withChildren = true) const;
    /// Neither emits nor has particles left.
    bool isStopped() const { return !isEmitting_ && particles_.empty(); }
    int particleCount() const { return static_cast<int>(particles_.size()); }

    /// The oldest first.
    const std::vector<Particle>& particles() const { return particles_; }
    /// From the simulation space to the world.
    Matrix4x4 spaceToWorld() const;
    /// How much larger a matrix makes particles.
    static float ScaleOf(const Matrix4x4& matrix);

    static void Describe(Type<ParticleSystem>& type);

private:
    friend class Frame;

    /// What holds for a step of the simulation.
    struct Step;

    static void AdvanceAll();

    void Show();
    void Hide();
    void Start();
    void Join();
    void Advance();
    /// The system's object has moved by so much in the world.
    void Simulate(float seconds, const Vector3& movement);
    void Move(const Step& step);
    void Emit(const Step& step);
    /// Emits what falls into a part of the step that ended `ago` seconds before the step's end.
    void EmitDuring(float seconds, float ago, const Step& step);
    void Add(float ago, const Step& step);
    float Draw() { return static_cast<float>(numbers_.NextDouble()); }
    float Draw(const MinMaxCurve& curve) { return curve.Evaluate(Draw()); }

    template <class Call>
    void ForFamily(bool withChildren, Call call) const;

    std::vector<Particle> particles_;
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
