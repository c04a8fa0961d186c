#include "engine/physics/rigidbody.h"

#include "engine/base/time.h"
#include "engine/object/describe.h"
#include "engine/physics/bullet.h"
#include "engine/physics/simulation.h"

namespace engine {

namespace {

/// Returns the change of speed, in world units per second, that a force of 1 causes in a body with
/// this mass.
float EffectOn(float mass, ForceMode mode) {
    switch (mode) {
        case ForceMode::Force: return Time::fixedDeltaTime() / mass;
        case ForceMode::Impulse: return 1.0f / mass;
        case ForceMode::VelocityChange: return 1.0f;
        case ForceMode::Acceleration: return Time::fixedDeltaTime();
    }
    return 0.0f;
}

}  // namespace

Rigidbody::Rigidbody() = default;
Rigidbody::~Rigidbody() = default;

void Rigidbody::AddForce(const Vector3& force, ForceMode mode) {
    if (CanBePushed()) velocity_ += force * EffectOn(mass, mode);
}

void Rigidbody::AddForceAtPosition(const Vector3& force, const Vector3& position, ForceMode mode) {
    if (!CanBePushed()) return;
    AddForce(force, mode);
    const btRigidBody* object = State<Simulation>().ObjectOf(*this);
    if (!object) return;
    const Vector3 middle = FromBullet(object->getWorldTransform().getOrigin());
    const Vector3 torque = Vector3::Cross(position - middle, force);
    // In these two modes, the mass has no effect on the movement. `Turn` divides the torque by the
    // moment of inertia, which grows with the mass, so multiply it by the mass first.
    switch (mode) {
        case ForceMode::VelocityChange: return Turn(torque * mass, ForceMode::Impulse);
        case ForceMode::Acceleration: return Turn(torque * mass, ForceMode::Force);
        default: return Turn(torque, mode);
    }
}

void Rigidbody::AddRelativeTorque(const Vector3& torque, ForceMode mode) {
    if (CanBePushed()) Turn(transform()->TransformDirection(torque), mode);
}

void Rigidbody::Turn(const Vector3& torque, ForceMode mode) {
    if (freezeRotation) return;
    btVector3 turn = ToBullet(torque * EffectOn(1.0f, mode));
    const bool isHeavy = mode == ForceMode::Force || mode == ForceMode::Impulse;
    if (isHeavy) {
        const btRigidBody* object = State<Simulation>().ObjectOf(*this);
        if (!object) return;
        turn = object->getInvInertiaTensorWorld() * turn;
    }
    angularVelocity_ += FromBullet(turn);
}

void Rigidbody::Show() {
    Enlist<Rigidbody>();
    State<Simulation>().Add(*this);
}

void Rigidbody::Hide() {
    Delist<Rigidbody>();
    State<Simulation>().Remove(*this);
}

void Rigidbody::Describe(Type<Rigidbody>& type) {
    type.Base<Behaviour>();
    type.Field("isKinematic", &Rigidbody::isKinematic);
    type.Field("useGravity", &Rigidbody::useGravity);
    type.Field("freezeRotation", &Rigidbody::freezeRotation);
    type.Field("mass", &Rigidbody::mass);
    type.Field("drag", &Rigidbody::drag);
    type.Field("maxAngularVelocity", &Rigidbody::maxAngularVelocity);
    type.On<ShowCallback>(&Rigidbody::Show);
    type.On<HideCallback>(&Rigidbody::Hide);
}

}  // namespace engine
