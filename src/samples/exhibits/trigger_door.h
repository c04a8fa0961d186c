#pragma once

#include "engine/animation/animation.h"
#include "engine/physics/collider.h"

namespace game {

/// A door that opens when the player enters its trigger, and closes when he leaves it. The
/// animation clip contains the opening movement, and is played backwards to close the door. The
/// sound of the same object is played in both cases.
class TriggerDoor : public engine::Behaviour {
public:
    engine::Ref<engine::Animation> animation;

    static void Describe(engine::Type<TriggerDoor>& type);

private:
    void Enter(engine::Collider& other);
    void Exit(engine::Collider& other);
};

/// A `TriggerDoor` with two wings.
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
