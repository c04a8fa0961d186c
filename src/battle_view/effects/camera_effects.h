#pragma once

#include "core/countdown_timer.h"
#include "core/tweens.h"

namespace engine {
class Volume;
}

namespace game {

/// From where one sees a battle, and what blows do to that picture.
class CameraEffects {
public:
    /// The flash is a volume that is switched off; without it there is none.
    void Init(const engine::Ref<engine::Transform>& camera,
              const engine::Ref<engine::Volume>& flash);

    /// Large enemies are taller than others, and seen from further away.
    void PlaceCamera(bool isForLarge);

    /// One of the party was hit. Players may do without this.
    void ShakeCamera();
    /// The blow was a heavy one.
    void FlashOnce();
    /// Once a frame, with the battle's time.
    void Update(float seconds);

private:
    engine::Ref<engine::Transform> camera_;
    engine::Ref<engine::Volume> flash_;
    LocalPositionTween shake_;
    CountdownTimer flashTimer_;
};

}  // namespace game
