#pragma once

#include <optional>

#include "engine/math/vector.h"
#include "engine/object/behaviour.h"
#include "engine/physics/physics.h"

namespace engine {

struct Passage;

/// A rectangle in the plane of x and y, whatever its depth, that the object moves, turns and
/// scales. Flat colliders and solid ones never meet.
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
        /// From there to two sides.
        std::array<Vector2, 2> sides;
    };
    Place FindPlace() const;

    static bool AreTouching(const Place& a, const Place& b);
    static Passage Pass(const Place& place, Vector2 origin, Vector2 direction);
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
