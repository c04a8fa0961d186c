#pragma once

#include <array>

#include "engine/math/color.h"
#include "engine/object/ref.h"

namespace engine {
class Animation;
class GameObject;
class Image;
class Sprite;
class Transform;
}  // namespace engine

namespace game {

/// The party's battle item, with a pip for each time that it can be used on a stage. While it waits
/// it is dim, and fills up.
class ItemChargeButton {
public:
    void Init(const engine::Ref<engine::Transform>& button);

    void SetSprite(engine::Ref<engine::Sprite> icon);
    /// How many pips there are; none hide the button.
    void SetCount(int count);
    /// How many of them are left.
    void SetState(int charges);
    /// This one has just been used.
    void PlayPip(int index);
    /// It can be used again.
    void PlayButton();
    /// Once a frame.
    void Update();

private:
    struct ChargePip {
        engine::Ref<engine::GameObject> object;
        engine::Ref<engine::GameObject> light;
        engine::Ref<engine::Animation> clips;
    };

    engine::Ref<engine::Animation> clips_;
    engine::Ref<engine::Image> background_;
    engine::Color backgroundColor_;
    engine::Ref<engine::Image> waiting_;
    engine::Ref<engine::Image> icon_;
    engine::Ref<engine::GameObject> readyMark_;
    engine::Ref<engine::Transform> pipRow_;
    std::array<ChargePip, 3> pips_;
    int charges_ = 0;
};

}  // namespace game
