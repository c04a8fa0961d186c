#pragma once

#include <array>
#include <memory>
#include <optional>

#include "engine/math/bounds.h"
#include "engine/object/behaviour.h"

class btCollisionShape;
struct btDbvtNode;

namespace engine {

class Rigidbody;
struct Passage;

/// A solid at its object's place, which rays find as long as it is switched on. It fills a box that
/// the object moves, turns and scales. To bodies a round shape that is squeezed is as wide in all
/// directions as in its widest.
class Collider : public Behaviour {
public:
    ~Collider() override;

    /// A space to enter rather than a thing to bump into. Rays find it all the same.
    bool isTrigger = false;

    const Vector3& center() const { return center_; }
    void SetCenter(const Vector3& center);
    const Vector3& size() const { return size_; }
    void SetSize(const Vector3& size);

    /// The box around it in the world.
    const Bounds& bounds() const;

    /// The one that carries it: on its own object or the nearest parent. Null for a thing that
    /// stands fast.
    Ref<Rigidbody> attachedRigidbody() const;

    struct Entry {
        float distance = 0.0f;
        /// Of the surface, of length 1.
        Vector3 normal;
    };
    /// Where the ray comes in. One that begins inside never does.
    std::optional<Entry> FindEntry(const Ray& ray) const;

    /// From the surface; 0 inside. For a round shape that is squeezed, a little too large.
    float DistanceTo(const Vector3& point) const;

    static void Describe(Type<Collider>& type);

protected:
    explicit Collider(const Vector3& size);

    void Show();
    void Hide();

private:
    friend class CharacterController;
    friend class ColliderTree;
    friend class Simulation;
    struct Solid;

    /// The part of a ray that lies inside, where the shape's box runs from -1 to 1 on each axis.
    /// The direction may have any length, and the passage counts in it.
    virtual Passage Pass(const Vector3& origin, const Vector3& direction) const = 0;
    /// `DistanceTo` for a point seen from the middle, along the box's own axes.
    virtual float DistanceTo(const Vector3& point, const Vector3& extents) const = 0;
    /// For bodies to bump into: around its middle, along the box's own axes, of which x is reversed
    /// in a mirrored one.
    virtual std::unique_ptr<btCollisionShape> MakeShape(const Vector3& extents) const = 0;

    /// For a shape that can't be squeezed: makes room for it in the box, which reaches from its
    /// middle so far to the sides.
    virtual void Widen(Vector3& /*x*/, Vector3& /*y*/, Vector3& /*z*/) const {}

    void MarkChanged();
    /// Works out all below unless it still holds.
    void Place() const;

    Vector3 center_;
    Vector3 size_;

    mutable Bounds bounds_;
    mutable Vector3 middle_;
    /// Of each pair of the box's sides: their normal, and half the way between them.
    mutable std::array<Vector3, 3> normals_;
    mutable Vector3 extents_;
    /// The version of the object's place that they hold for; 0 for none.
    mutable uint32_t placeVersion_ = 0;

    /// Its place in the tree, and whether that fits all above.
    btDbvtNode* leaf_ = nullptr;
    mutable bool isLeafCurrent_ = false;
    size_t index_ = 0;

    /// Null unless something in the scene moves by itself.
    std::unique_ptr<Solid> solid_;
};

class BoxCollider : public Collider {
public:
    BoxCollider() : Collider(Vector3::one) {}

    static void Describe(Type<BoxCollider>& type) { type.Base<Collider>(); }

private:
    Passage Pass(const Vector3& origin, const Vector3& direction) const override;
    float DistanceTo(const Vector3& point, const Vector3& extents) const override;
    std::unique_ptr<btCollisionShape> MakeShape(const Vector3& extents) const override;
};

class SphereCollider : public Collider {
public:
    SphereCollider() : Collider(Vector3::one) {}

    static void Describe(Type<SphereCollider>& type) { type.Base<Collider>(); }

private:
    Passage Pass(const Vector3& origin, const Vector3& direction) const override;
    float DistanceTo(const Vector3& point, const Vector3& extents) const override;
    std::unique_ptr<btCollisionShape> MakeShape(const Vector3& extents) const override;
};

/// Stands upright.
class CylinderCollider : public Collider {
public:
    CylinderCollider() : Collider({1.0f, 2.0f, 1.0f}) {}

    static void Describe(Type<CylinderCollider>& type) { type.Base<Collider>(); }

private:
    Passage Pass(const Vector3& origin, const Vector3& direction) const override;
    float DistanceTo(const Vector3& point, const Vector3& extents) const override;
    std::unique_ptr<btCollisionShape> MakeShape(const Vector3& extents) const override;
};

}  // namespace engine
