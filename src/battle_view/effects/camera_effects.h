#pragma once

#include "core/tweens.h"

namespace engine {
class GameObject;
}

namespace game {

/// From where one sees a battle, and what blows do to that picture.
class CameraEffects {
public:
    /// The flash is an object that is switched off, and plays when it is switched on. Without it
    /// there is none.
    void Init(const engine::Ref<engine::Transform>& camera,
              const engine::Ref<engine::GameObject>& flash);

    /// Large enemies are taller than others, and seen from further away.
    void PlaceCamera(bool isForLarge);

    /// One of the party was hit. Players may do without this.
    void ShakeCamera();
    /// The blow was a heavy one.
    void FlashOnce();
    /// Once a frame, with the battle's time.
    void Update(float seconds) { shake_.Update(seconds); }

private:
    engine::Ref<engine::Transform> camera_;
    engine::Ref<engine::GameObject> flash_;
    LocalPositionTween shake_;
};

}  // namespace game
