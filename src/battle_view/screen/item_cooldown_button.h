#pragma once

#include "engine/object/ref.h"

namespace engine {
class Animation;
class Image;
class RichTextBase;
class Transform;
}  // namespace engine

namespace game {

/// The flask that fills the lantern: how many there are, and when the next one can be poured. It is
/// grey when none is left.
class ItemCooldownButton {
public:
    void Init(const engine::Ref<engine::Transform>& button);
    void SetVisible(bool isVisible);
    /// Once a frame.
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
