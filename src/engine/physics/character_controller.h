#pragma once

#include "engine/physics/collider.h"
#include "engine/physics/contacts.h"

namespace engine {

/// An upright capsule that walks: it goes where `Move` takes it, and nothing pushes it but what
/// closes on it. It slides along walls, climbs slopes up to 45 degrees and what is lower than about
/// a third of its radius, and keeps to the ground on the way down. It comes into triggers as a body
/// does.
class CharacterController : public Collider {
public:
    CharacterController();

    float radius() const { return radius_; }
    void SetRadius(float radius);
    /// With both round ends.
    float height() const { return height_; }
    void SetHeight(float height);

    /// Goes `way`, or as far as it gets; falling is the caller's task. However long the way is, it
    /// goes through nothing.
    void Move(const Vector3& way);
    /// Whether it stood on something after the last move.
    bool isGrounded() const { return isGrounded_; }

    static void Describe(Type<CharacterController>& type);

private:
    class Walk;

    void Widen(Vector3& x, Vector3& y, Vector3& z) const override;
    Passage Pass(const Vector3& origin, const Vector3& direction) const override;
    float DistanceTo(const Vector3& point, const Vector3& extents) const override;
    std::unique_ptr<btCollisionShape> MakeShape(const Vector3& extents) const override;

    void Show();
    void Hide();

    float radius_ = 0.5f;
    float height_ = 2.0f;
    bool isGrounded_ = false;
};

}  // namespace engine
