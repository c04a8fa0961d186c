#pragma once

#include "engine/object/behaviour.h"

namespace game {

/// Shows an effect that stands in a scene as if the pool had just handed it out, and slides a part
/// of it from one place to another.
class DemoEffectDriver : public engine::Behaviour {
public:
    bool announceOnStart = false;
    /// Every 4 seconds all particles begin anew.
    bool replayLoop = false;

    /// Stands at the first of these local places for 3 seconds, then goes to the second: the share
    /// of the way left in a second.
    engine::Ref<engine::Transform> mover;
    engine::Vector3 slideFrom;
    engine::Vector3 slideTo;
    float slideSpeed = 0.0f;
    /// Is always where the mover is.
    engine::Ref<engine::Transform> follower;

    static void Describe(engine::Type<DemoEffectDriver>& type);

private:
    void Start();
    void Replay();
    void OnSpawned();
    void Update();
    void MoveTo(const engine::Vector3& position);

    bool sliding_ = false;
    int slideTimerId_ = 0;
};

}  // namespace game
