#pragma once

#include <memory>

#include "engine/object/behaviour.h"

namespace engine {

/// How a push counts. `Force` and `Acceleration` last for one step of physics; the others are over
/// at once. `VelocityChange` and `Acceleration` move heavy and light things alike.
enum class ForceMode { Force = 0, Impulse = 1, VelocityChange = 2, Acceleration = 5 };

/// Makes an object fall, bounce off others and be pushed, as one piece with all colliders on it and
/// below it.
///
/// It may still be moved by its transform. Then it stops at the first solid thing on its way,
/// however fast it is; to have it somewhere else at once, switch its object off meanwhile.
class Rigidbody : public Behaviour {
public:
    Rigidbody();
    ~Rigidbody() override;

    /// Moved by its transform alone, through everything; others bump into it.
    bool isKinematic = false;
    bool useGravity = true;
    bool freezeRotation = false;
    float mass = 1.0f;
    /// The share of its speed that it loses in a second, as long as that is small.
    float drag = 0.0f;
    /// Radians in a second.
    float maxAngularVelocity = 7.0f;

    /// In units a second.
    const Vector3& velocity() const { return velocity_; }
    void SetVelocity(const Vector3& velocity) { velocity_ = velocity; }
    /// Radians in a second round each axis of the world.
    const Vector3& angularVelocity() const { return angularVelocity_; }
    void SetAngularVelocity(const Vector3& velocity) { angularVelocity_ = velocity; }

    // What is kinematic or switched off isn't pushed.

    void AddForce(const Vector3& force, ForceMode mode = ForceMode::Force);
    /// Turns it as well, unless it meets the middle of the mass.
    void AddForceAtPosition(const Vector3& force, const Vector3& position,
                            ForceMode mode = ForceMode::Force);
    /// Round the object's own axes.
    void AddRelativeTorque(const Vector3& torque, ForceMode mode = ForceMode::Force);

    static void Describe(Type<Rigidbody>& type);

private:
    friend class Simulation;
    struct Solid;

    void Show();
    void Hide();
    bool CanBePushed() const { return isRunning() && !isKinematic; }
    void Turn(const Vector3& torque, ForceMode mode);

    Vector3 velocity_;
    Vector3 angularVelocity_;
    std::unique_ptr<Solid> solid_;
};

}  // namespace engine
