#pragma once

#include <vector>

#include "core/countdown_timer.h"
#include "core/tweens.h"
#include "progression/stats/stat_channel.h"

namespace engine {
class Animation;
class Transform;
}  // namespace engine

namespace game {

/// The numbers of what somebody loses and gains. They rise out of one place: the newest is lowest,
/// and pushes the others up.
class ValuePopupGroup {
public:
    explicit ValuePopupGroup(const engine::Ref<engine::Transform>& place) : place_(place) {}

    void Spawn(int amount, DamageKind kind);
    /// Once a frame, with the battle's time.
    void Tick(float seconds);
    void Clear();

private:
    struct Popup {
        engine::Ref<engine::Animation> clips;
        SpeedMover mover;
        CountdownTimer hold;
    };

    engine::Ref<engine::Transform> place_;
    std::vector<Popup> popups_;
};

}  // namespace game
