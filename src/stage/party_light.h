#pragma once

#include "engine/object/ref.h"
#include "rendering/lantern_glow.h"

namespace engine {
class Image;
class RichTextBase;
class Transform;
}  // namespace engine

namespace game {

class ConsumableGauge;
class MapCell;

/// Controls the light of the party's lantern during a stage: burns it down, dims the lamps and
/// images that show it, and reports when to warn the player that little light is left.
/// `ConsumableGauge` stores how much light is left.
class PartyLight {
public:
    /// `mapInterface` is the user interface of the run map, which displays how much light is left.
    void Init(ConsumableGauge& gauge, const engine::Ref<engine::Transform>& mapInterface);

    /// Call once a frame. `seconds` is the battle time since the last frame, 0 during a pause;
    /// `place` is the party's current cell. Returns true in each frame in which the game should
    /// warn the player that little light is left.
    bool Burn(float seconds, const MapCell& place);
    /// Updates the display of the remaining light on the run map.
    void Show();

private:
    ConsumableGauge* gauge_ = nullptr;
    engine::Ref<engine::Image> fill_;
    engine::Ref<engine::RichTextBase> text_;
    LanternGlow glow_;
    /// Seconds of battle time until the next warning.
    float untilWarning_ = 0.0f;
};

}  // namespace game
