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

/// The party's light on its way: it burns down, shines on all that stands near, and warns when it
/// is low. The gauge keeps what is left of it.
class PartyLight {
public:
    /// The interface of the run map says how much that is.
    void Init(ConsumableGauge& gauge, const engine::Ref<engine::Transform>& mapInterface);

    /// Once a frame, in battle time, where the party is by now. True when it is time for a warning.
    bool Burn(float seconds, const MapCell& place);
    /// Brings the interface of the run map up to date.
    void Show();

private:
    ConsumableGauge* gauge_ = nullptr;
    engine::Ref<engine::Image> fill_;
    engine::Ref<engine::RichTextBase> text_;
    LanternGlow glow_;
    float untilWarning_ = 0.0f;
};

}  // namespace game
