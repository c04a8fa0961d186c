#include "engine/physics/collider_tree.h"

namespace engine {

void ColliderTree::Add(Collider& collider) {
    collider.index_ = colliders_.size();
    colliders_.push_back(&collider);
    collider.isLeafCurrent_ = false;
    MarkChanged();
}

void ColliderTree::Remove(Collider& collider) {
    colliders_.back()->index_ = collider.index_;
    colliders_[collider.index_] = colliders_.back();
    colliders_.pop_back();
    if (collider.leaf_) tree_.remove(std::exchange(collider.leaf_, nullptr));
}

void ColliderTree::Update() {
    const uint64_t now = Transform::changeCount();
    if (now == updatedAt_) return;
    updatedAt_ = now;
    for (Collider* collider : colliders_) {
        collider->UpdateBox();
        if (collider->isLeafCurrent_) continue;
        collider->isLeafCurrent_ = true;
        PlaceLeaf(*collider);
    }
}

void ColliderTree::PlaceLeaf(Collider& collider) {
    auto& leaf = collider.leaf_;
    btDbvtVolume volume = ToVolume(collider.bounds_);
    // Leave out colliders with infinite or invalid bounds. The tree's inner nodes would get invalid
    // bounds too, and queries would miss other colliders.
    if (!std::isfinite((volume.Maxs() - volume.Mins()).length2())) {
        if (leaf) tree_.remove(std::exchange(leaf, nullptr));
    } else if (leaf) {
        tree_.update(leaf, volume);
    } else {
        leaf = tree_.insert(volume, &collider);
    }
}

}  // namespace engine
