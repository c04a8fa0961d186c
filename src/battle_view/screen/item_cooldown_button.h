#pragma once

#include "engine/object/ref.h"

namespace engine {
class Animation;
class Image;
class RichTextBase;
class Transform;
}  // namespace engine

namespace game {

/// The button for flasks of oil, which refill the lantern's light. Shows their number and the
/// cooldown. It is grey if no flask is left.
class ItemCooldownButton {
public:
    void Init(const engine::Ref<engine::Transform>& button);
    void SetVisible(bool isVisible);
    /// Updates the number of flasks and the progress of the cooldown. Call once a frame.
    void Update();

private:
    static int CountFlasks();

    engine::Ref<engine::Animation> clips_;
    engine::Ref<engine::Image> icon_;
    engine::Ref<engine::Image> fill_;
    engine::Ref<engine::RichTextBase> countLabel_;
    int count_ = -1;
    bool isCoolingDown_ = false;
};

}  // namespace game
