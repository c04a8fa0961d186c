#pragma once

#include <optional>

#include "engine/math/vector.h"
#include "engine/object/behaviour.h"
#include "engine/physics/physics.h"

namespace engine {

struct Passage;

/// A flat shape in the plane of x and y, whatever its depth. It fills a rectangle that the object
/// moves, turns and scales. Flat colliders and solid ones never meet.
class Collider2D : public Behaviour {
public:
    bool isTrigger = false;
    Vector2 offset;
    Vector2 size = Vector2::one;

    static void Describe(Type<Collider2D>& type);

private:
    friend class Physics2D;

    /// Where it lies now.
    struct Place {
        Vector2 middle;
        /// From there to two sides, or for a circle both zero.
        std::array<Vector2, 2> sides;
        float radius = 0.0f;
    };
    Place FindPlace() const;
    virtual bool isRound() const = 0;

    static bool AreTouching(const Place& a, const Place& b);
    static Passage Pass(const Place& place, Vector2 origin, Vector2 direction);
};

class BoxCollider2D : public Collider2D {
public:
    static void Describe(Type<BoxCollider2D>& type) { type.Base<Collider2D>(); }

private:
    bool isRound() const override { return false; }
};

/// As wide as the rectangle's longer side.
class CircleCollider2D : public Collider2D {
public:
    static void Describe(Type<CircleCollider2D>& type) { type.Base<Collider2D>(); }

private:
    bool isRound() const override { return true; }
};

/// As `TriggerEnterCallback` and `TriggerExitCallback`. Flat things are only moved by their
/// transforms, so that none needs a body.
struct Trigger2DEnterCallback : Callback<Collider2D&> {};
struct Trigger2DExitCallback : Callback<Collider2D&> {};

struct RaycastHit2D {
    Vector2 point;
    /// Of the edge that was hit.
    Vector2 normal;
    float distance = 0.0f;
    Ref<Collider2D> collider;
};

class Physics2D {
public:
    /// As `Physics::Raycast`, among flat colliders.
    static std::optional<RaycastHit2D> Raycast(Vector2 origin, Vector2 direction,
                                               float maxDistance = Mathf::Infinity,
                                               int layerMask = Physics::defaultRaycastLayers);

    /// Tells who has come into a trigger, and who has left it. `Physics::Step` calls it.
    static void CompareTouches();
};

}  // namespace engine
