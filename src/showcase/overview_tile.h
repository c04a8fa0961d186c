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

/// One of many things on a page that shows them all: it lights up, then fades.
class OverviewTile {
public:
    OverviewTile() = default;
    /// A copy of the prefab, which has a text Name below it. The tiles of a parent stand row by
    /// row, from its upper left corner on.
    OverviewTile(const engine::Ref<engine::GameObject>& prefab,
                 const engine::Ref<engine::Transform>& parent, int place, std::string_view name);

    /// Once a frame.
    void Show(const std::optional<engine::Color>& light);
    engine::GameObject& object() const;

private:
    engine::Ref<engine::Image> image_;
    engine::Color rest_;
    engine::Color light_;
    float glow_ = 0.0f;
};

}  // namespace game
