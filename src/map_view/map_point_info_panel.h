#pragma once

#include <array>

#include "ui/window.h"

namespace engine {
class Image;
class Sprite;
}  // namespace engine

namespace game {

class MapPointMarker;
enum class CellType : int;

/// The card of a place on the run map: what waits there, and how well the light lasts. Darkness
/// hides both.
class MapPointInfoPanel {
public:
    bool Init(const engine::Ref<engine::Transform>& parent, std::string_view path);

    /// The text that names such a place; 0 for one that has no card.
    static int GetTitle(CellType type);

    void Show(const MapPointMarker& marker);
    void Close() { window_.CloseSilently(); }
    /// Once a frame.
    void Update();

private:
    void Refresh();

    Window window_;
    engine::Ref<TextLabel> title_;
    engine::Ref<TextLabel> body_;
    engine::Ref<engine::Image> picture_;
    /// What it shows of a dark place; the prefab has it.
    engine::Ref<engine::Sprite> darkness_;
    engine::Ref<engine::GameObject> light_;
    /// Where the light burns down faster, how much.
    engine::Ref<TextLabel> burning_;
    /// As many as the number of the place shine.
    std::array<engine::Ref<engine::Image>, 3> flames_;

    /// Null before the first one.
    engine::Ref<const MapPointMarker> marker_;
    bool isDark_ = false;
};

}  // namespace game
