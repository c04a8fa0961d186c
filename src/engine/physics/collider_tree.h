#pragma once

#include <BulletCollision/BroadphaseCollision/btDbvt.h>

#include <vector>

#include "engine/physics/bullet.h"
#include "engine/physics/collider.h"

namespace engine {

/// All colliders that are switched on, so that a query needs to look at a few of them only. Each is
/// found where it stands at that moment.
class ColliderTree {
public:
    void Add(Collider& collider);
    void Remove(Collider& collider);
    /// Some collider has another shape than before.
    void MarkChanged() { updatedAt_ = 0; }
    const std::vector<Collider*>& all() const { return colliders_; }

    /// Calls `visit(collider)` for those whose bounds the ray meets.
    template <class Visit>
    void ForEachOn(const Ray& ray, float length, Visit visit) {
        Update();
        btVector3 inverse;
        unsigned int isBackward[3];
        const btVector3 direction = ToBullet(ray.direction);
        for (int i = 0; i < 3; ++i) {
            inverse[i] = direction[i] == 0.0f ? BT_LARGE_FLOAT : 1.0f / direction[i];
            isBackward[i] = inverse[i] < 0.0f;
        }
        Visitor<Visit> visitor(visit);
        tree_.rayTestInternal(tree_.m_root, ToBullet(ray.origin), {}, inverse, isBackward, length,
                              {0.0f, 0.0f, 0.0f}, {0.0f, 0.0f, 0.0f}, stack_, visitor);
    }

    /// Calls `visit(collider)` for those whose bounds touch the box.
    template <class Visit>
    void ForEachIn(const Bounds& box, Visit visit) {
        Update();
        Visitor<Visit> visitor(visit);
        tree_.collideTV(tree_.m_root, ToVolume(box), visitor);
    }

private:
    template <class Visit>
    struct Visitor : btDbvt::ICollide {
        explicit Visitor(Visit& visit) : visit(visit) {}
        void Process(const btDbvtNode* leaf) override {
            visit(*static_cast<Collider*>(leaf->data));
        }

        Visit& visit;
    };

    static btDbvtVolume ToVolume(const Bounds& box) {
        return btDbvtVolume::FromCE(ToBullet(box.center), ToBullet(box.size / 2.0f));
    }

    /// Brings all to where their objects have moved.
    void Update();
    void PlaceLeaf(Collider& collider);

    std::vector<Collider*> colliders_;
    btDbvt tree_;
    btAlignedObjectArray<const btDbvtNode*> stack_;
    /// `Transform::changeCount` of then; 0 when colliders have changed since.
    uint64_t updatedAt_ = 0;
};

}  // namespace engine
