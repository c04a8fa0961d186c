#pragma once

#include <array>

#include "engine/object/ref.h"

namespace engine {
class Transform;
}

namespace game {

class InventoryStorage;
class TextLabel;

/// What the party carries, in three numbers: its embers, and all that it can sell for embers or for
/// gold.
class InventorySummaryStrip {
public:
    /// The prefab `bag/summary`.
    bool Init(const engine::Ref<engine::Transform>& root);
    void SetVisible(bool isVisible);
    /// Once a frame while it shows.
    void Refresh(const InventoryStorage& bag);

private:
    engine::Ref<engine::Transform> root_;
    std::array<engine::Ref<TextLabel>, 3> labels_;
    std::array<int, 3> counts_{-1, -1, -1};
};

}  // namespace game
