#pragma once

#include "engine/animation/animation.h"
#include "engine/physics/collider.h"

namespace game {

// Doors that open when the player comes into their trigger, and close behind him. Their clips show
// how they open; a sound goes with each way.

class TriggerDoor : public engine::Behaviour {
public:
    engine::Ref<engine::Animation> animation;

    static void Describe(engine::Type<TriggerDoor>& type);

private:
    void Enter(engine::Collider& other);
    void Exit(engine::Collider& other);
};

/// Has two wings.
class TwinTriggerDoor : public engine::Behaviour {
public:
    engine::Ref<engine::Animation> first;
    engine::Ref<engine::Animation> second;

    static void Describe(engine::Type<TwinTriggerDoor>& type);

private:
    void Enter(engine::Collider& other);
    void Exit(engine::Collider& other);
};

}  // namespace game
