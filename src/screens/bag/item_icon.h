#pragma once

#include "engine/object/ref.h"

namespace engine {
class GameObject;
class Image;
class RectTransform;
}  // namespace engine

namespace game {

class InventoryStack;
class TextLabel;

/// Some of one item, as it lies in a bag: as large as its cells, with its count, and crossed out
/// when a defeat took all of it.
class ItemIcon {
public:
    ItemIcon() = default;
    /// Made of the prefab `bag/item`.
    explicit ItemIcon(engine::Ref<engine::RectTransform> root);

    void Show(const InventoryStack& stack) const;
    void Hide() const;

    const engine::Ref<engine::RectTransform>& Root() const { return root_; }

private:
    engine::Ref<engine::RectTransform> root_;
    engine::Ref<engine::Image> picture_;
    engine::Ref<TextLabel> count_;
    engine::Ref<engine::GameObject> lost_;
};

}  // namespace game
