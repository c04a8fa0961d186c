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

    /// Brings them to where a point of the board shows.
    void PlaceOver(const engine::Vector3& point);
    void Spawn(int amount, DamageKind kind);
    /// Once a frame, with the battle's time.
    void Tick(float seconds);
    bool IsEmpty() const { return popups_.empty(); }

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
