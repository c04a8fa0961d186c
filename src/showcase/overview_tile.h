#pragma once

#include <optional>
#include <string_view>

#include "engine/math/color.h"
#include "engine/object/ref.h"

namespace engine {
class GameObject;
class Image;
class Transform;
}  // namespace engine

namespace game {

/// A tile on an overview page, which can light up and then fade.
class OverviewTile {
public:
    OverviewTile() = default;
    /// Copies the prefab, whose child text `Name` shows `name`. The tiles of a parent are placed
    /// row by row from its upper left corner; `place` is the tile's index in this order.
    OverviewTile(const engine::Ref<engine::GameObject>& prefab,
                 const engine::Ref<engine::Transform>& parent, int place, std::string_view name);

    /// Call once a frame. With a color, the tile lights up in it; without one, the tile fades.
    void Show(const std::optional<engine::Color>& light);
    engine::GameObject& object() const;

private:
    engine::Ref<engine::Image> image_;
    engine::Color rest_;
    engine::Color light_;
    float glow_ = 0.0f;
};

}  // namespace game
