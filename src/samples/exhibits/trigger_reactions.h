#pragma once

#include <vector>

#include "engine/animation/animator.h"
#include "engine/audio/audio_source.h"
#include "engine/physics/physics_2d.h"

namespace game {

// Small ones that react to who comes into their trigger. But for the last one they know the player
// by `playerTag`.

/// Plays the sound beside it and fires `enter` of the animator beside it when the player comes, and
/// the same with `exit` when he leaves. The trigger may be flat.
class TriggerAnimatorSound : public engine::Behaviour {
public:
    /// For triggers of other objects.
    void Enter(const engine::Component& other) { React(other, enterTriggerId_); }
    void Exit(const engine::Component& other) { React(other, exitTriggerId_); }

    static void Describe(engine::Type<TriggerAnimatorSound>& type);

private:
    void Start();
    void React(const engine::Component& other, int triggerId) const;

    void EnterSolid(engine::Collider& other) { Enter(other); }
    void ExitSolid(engine::Collider& other) { Exit(other); }
    void EnterFlat(engine::Collider2D& other) { Enter(other); }
    void ExitFlat(engine::Collider2D& other) { Exit(other); }

    int enterTriggerId_ = engine::Animator::StringToHash("enter");
    int exitTriggerId_ = engine::Animator::StringToHash("exit");
    engine::Ref<engine::Animator> animator_;
    engine::Ref<engine::AudioSource> audioSource_;
};

/// Has the `TriggerAnimatorSound` above it react to a trigger of its own.
class TriggerRelay : public engine::Behaviour {
public:
    static void Describe(engine::Type<TriggerRelay>& type);

private:
    void Start() { target_ = GetComponentInParent<TriggerAnimatorSound>(); }
    void Enter(engine::Collider& other) { target_->Enter(other); }
    void Exit(engine::Collider& other) { target_->Exit(other); }

    engine::Ref<TriggerAnimatorSound> target_;
};

/// Hides an object until it is asked to show it.
class GameObjectSwitch : public engine::Behaviour {
public:
    engine::Ref<engine::GameObject> target;

    void Show() { target->SetActive(true); }
    void Hide() { target->SetActive(false); }

    static void Describe(engine::Type<GameObjectSwitch>& type);

private:
    void Start() { Hide(); }
};

enum class TriggerMode { ShowOnEnter = 0, HideOnExit = 1, Neither = 2 };

/// Has the `GameObjectSwitch` above it show its object when the player comes, or hide it when he
/// leaves. In any case it shows it to a player who begins here.
class TriggerShowHide : public engine::Behaviour {
public:
    TriggerMode mode = TriggerMode::ShowOnEnter;

    static void Describe(engine::Type<TriggerShowHide>& type);

private:
    void Start() { switcher_ = GetComponentInParent<GameObjectSwitch>(); }
    void Enter(engine::Collider& other);
    void Exit(engine::Collider& other);
    void Stay(engine::Collider& other);

    engine::Ref<GameObjectSwitch> switcher_;
};

/// Switches objects on that are off, and off that are on, whenever one certain collider comes.
class ColliderToggleList : public engine::Behaviour {
public:
    engine::Ref<engine::Collider> watchedCollider;
    std::vector<engine::Ref<engine::GameObject>> objects;
    /// The first time only.
    bool oneShot = false;

    static void Describe(engine::Type<ColliderToggleList>& type);

private:
    void Enter(engine::Collider& other);

    bool fired_ = false;
};

}  // namespace game
