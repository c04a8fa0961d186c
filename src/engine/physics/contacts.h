#pragma once

#include <vector>

#include "engine/math/vector.h"
#include "engine/object/ref.h"
#include "engine/object/type.h"

namespace engine {

class Collider;
class Rigidbody;

// What a component is told of the colliders of its own object, and when that has a `Rigidbody`, of
// all that belong to it. A component that is switched off hears nothing. One of the two that meet
// must belong to a body or be a `CharacterController`.

/// Somebody has come into a trigger, is still there at the next step of physics, and has left. Both
/// sides are told, each of the other's collider. A collider that is switched off or destroyed
/// leaves without a word.
struct TriggerEnterCallback : Callback<Collider&> {};
struct TriggerStayCallback : Callback<Collider&> {};
struct TriggerExitCallback : Callback<Collider&> {};

struct ContactPoint {
    Vector3 point;
    /// Of the other's surface there, of length 1.
    Vector3 normal;
};

/// What was bumped into.
struct Collision {
    Ref<Collider> collider;
    /// Null for a thing that stands fast.
    Ref<Rigidbody> rigidbody;
    /// At least one.
    std::vector<ContactPoint> contacts;
};

/// A body that moves by itself has begun to touch a solid thing. Both sides are told.
struct CollisionEnterCallback : Callback<const Collision&> {};

struct ControllerColliderHit {
    Ref<Collider> collider;
    /// Where the controller was going, of length 1.
    Vector3 moveDirection;
};

/// A `CharacterController` of the same object has moved against something: once for each collider
/// in a move.
struct ControllerColliderHitCallback : Callback<const ControllerColliderHit&> {};

}  // namespace engine
