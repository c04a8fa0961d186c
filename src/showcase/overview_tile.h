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

/// A tile that can light up and then fades, for pages such as a list of all keys.
class OverviewTile {
public:
    OverviewTile() = default;
    /// Creates the tile as a copy of the prefab, and shows `name` in its child text `Name`. The
    /// tiles of a parent are placed row by row from its upper left corner; `place` is the tile's
    /// index in this order.
    OverviewTile(const engine::Ref<engine::GameObject>& prefab,
                 const engine::Ref<engine::Transform>& parent, int place, std::string_view name);

    /// Call this once per frame. `light` is the colour in which the tile lights up; with `nullopt`,
    /// the tile fades.
    void Show(const std::optional<engine::Color>& light);
    engine::GameObject& object() const;

private:
    engine::Ref<engine::Image> image_;
    engine::Color rest_;
    engine::Color light_;
    float glow_ = 0.0f;
};

}  // namespace game
