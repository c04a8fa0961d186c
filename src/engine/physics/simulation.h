#pragma once

#include <BulletCollision/BroadphaseCollision/btDbvtBroadphase.h>
#include <BulletCollision/CollisionDispatch/btDefaultCollisionConfiguration.h>
#include <BulletCollision/CollisionShapes/btCompoundShape.h>
#include <BulletCollision/CollisionShapes/btEmptyShape.h>
#include <BulletDynamics/ConstraintSolver/btSequentialImpulseConstraintSolver.h>
#include <BulletDynamics/Dynamics/btDiscreteDynamicsWorld.h>

#include "engine/physics/collider.h"
#include "engine/physics/rigidbody.h"
#include "engine/physics/touches.h"

namespace engine {

/// What the simulation keeps of a collider.
struct Collider::Solid {
    std::unique_ptr<btCollisionShape> shape;
    /// Null for a solid part of a body.
    std::unique_ptr<btCollisionObject> object;
    /// Null for what stands fast.
    Rigidbody* body = nullptr;
    /// In the world, or for a solid part of a body in that.
    btTransform pose;
    Vector3 extents;
    /// Of the transform.
    uint32_t version = 0;
    bool isTrigger = false;
};

/// What the simulation keeps of a body.
struct Rigidbody::Solid {
    struct Motion {
        bool isStill = true;
        btVector3 velocity{0.0f, 0.0f, 0.0f};
        btVector3 spin{0.0f, 0.0f, 0.0f};
    };
    /// What the object was built for.
    struct Nature {
        bool isKinematic, useGravity, freezeRotation;
        float mass, drag;
        bool operator==(const Nature&) const = default;
    };

    std::vector<Collider*> colliders;
    /// Null until it is built, again when the colliders have changed, and while it stands nowhere.
    std::unique_ptr<btRigidBody> object;
    std::unique_ptr<btCompoundShape> compound;
    Nature nature{};
    /// Where the object stands, seen from the transform: the middle of the mass.
    btTransform middle;
    /// Of the transform.
    btTransform pose;
    uint32_t version = 0;

    /// Of one that its transform moves: where it was when somebody looked last, and how fast it
    /// was taken there before the frame began.
    btTransform seen;
    uint32_t seenVersion = 0;
    Motion motion;
};

/// Moves bodies, and finds out who meets whom. Colliders stand in Bullet's world from the first
/// step on that a body or a character controller takes among them.
class Simulation {
public:
    Simulation();

    /// Before the steps of a frame: what is new begins its way here.
    void BeginFrame();
    void Step(float seconds);

    /// Brings everything in Bullet's world to where its transform is now.
    void Update();

    struct Obstacle {
        /// From the start.
        float distance;
        /// Of its surface.
        Vector3 normal;
        Ref<Collider> collider;
    };
    /// The first solid thing that the shape meets on its way; what it only slides along is none.
    std::optional<Obstacle> Sweep(const btCollisionObject& self, const btConvexShape& shape,
                                  const btTransform& from, const Vector3& way) const;
    /// How to get out of the solid thing that the object is in the deepest; zero when it is in
    /// none.
    Vector3 FindWayOut(btCollisionObject& object);

    /// As it would be at the next step. Null for one that stands nowhere.
    const btRigidBody* ObjectOf(const Rigidbody& body);

    void Add(Rigidbody& body);
    void Remove(Rigidbody& body);
    /// It comes back at the next update, if it is still switched on.
    void Remove(Collider& collider);

private:
    void Update(Collider& collider);
    void Build(Collider& collider, const btTransform& pose);
    void Update(Rigidbody& body);
    void Build(Rigidbody& body);
    /// Gives a body one shape, with the middle of its mass.
    btCollisionShape& JoinColliders(Rigidbody::Solid& solid);
    /// In one step a fast body would get through what is thinner than itself.
    static void SweepFastSteps(Rigidbody::Solid& solid);
    /// Takes the body where its transform went, or to what was in the way.
    void Carry(Rigidbody& body, const btTransform& pose);
    void Place(btCollisionObject& object, const btTransform& pose);
    void NoteMoved(btCollisionObject& object);
    void TakeOut(btCollisionObject& object);
    /// A body that rests on something would stay in the air when that goes.
    void WakeNeighbours(const btCollisionObject& object);

    /// True when any body moves.
    bool SetVelocities(float seconds);
    /// For a body that its transform moves. True when it does.
    bool SetMotion(Rigidbody& body, float seconds);
    /// How it was moved since the last call, in so many seconds.
    static Rigidbody::Solid::Motion TakeMotion(Rigidbody& body, float seconds);
    void Advance(float seconds);
    void DropOldContacts();
    void TakeOver(Rigidbody& body);
    void FindContacts();

    btDefaultCollisionConfiguration configuration_;
    btCollisionDispatcher dispatcher_{&configuration_};
    btDbvtBroadphase broadphase_;
    btSequentialImpulseConstraintSolver solver_;
    struct World : btDiscreteDynamicsWorld {
        using btDiscreteDynamicsWorld::btDiscreteDynamicsWorld;
        using btDiscreteDynamicsWorld::releasePredictiveContacts;
    };
    World world_{&dispatcher_, &broadphase_, &solver_, &configuration_};
    btEmptyShape nothing_;

    bool hasNewBodies_ = false;
    /// How long the frame lasts.
    float frameSeconds_ = 0.0f;
    /// Something has come, gone or been moved since the last step.
    bool hasChanged_ = false;
    /// Each once. They are awake until the step is over; bodies look after themselves.
    std::vector<btCollisionObject*> moved_;

    /// Of the last step.
    std::vector<Touches::Contact> contacts_;
    Touches touches_;
};

}  // namespace engine
