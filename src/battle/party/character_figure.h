#pragma once

#include <memory>
#include <span>
#include <string>

#include "data/damage_kind.h"
#include "engine/math/curve.h"
#include "engine/math/vector.h"

namespace game {

class BattleAction;
class CharacterModel;
class PassiveEffect;
struct Aim;

/// What a character tells his piece on the board and his slot beside it. This one shows nothing.
class CharacterFigure {
public:
    virtual ~CharacterFigure() = default;

    virtual void Update(float /*seconds*/) {}
    virtual void SetPaused(bool) {}
    virtual void SetActive(bool) {}

    virtual void SetModel(const CharacterModel&) {}
    virtual void SetName(const std::string&) {}
    virtual void SetGauge(int /*maxHp*/, int /*hp*/) {}
    virtual void SetExperience(int /*total*/) {}
    /// It counts up to there.
    virtual void SetExperienceTarget(int /*total*/) {}
    virtual void SetActions(const BattleAction* /*first*/, const BattleAction* /*second*/) {}
    /// Once a frame: how far they are, and what a press on them would do.
    virtual void RefreshActions() {}

    enum class Look { Plain, Selected, PointedAt, Dimmed };
    virtual void SetLook(Look) {}
    virtual void ShowAim(const Aim&) {}

    virtual void PlaceAtCell(engine::Vector2Int) {}
    virtual void MoveToCell(engine::Vector2Int /*from*/, engine::Vector2Int /*to*/,
                            float /*seconds*/, const engine::AnimationCurve* /*curve*/) {}
    /// How fast he steps: 1 for a plain character, and for who is thrown.
    virtual void SetMoveSpeed(float /*rate*/) {}
    /// He was told to step, and can't.
    virtual void ShowBlocked() {}

    /// He was told to act, and does or can't now.
    virtual void ShowPress(int /*button*/, bool /*isAccepted*/) {}
    /// His blow comes.
    virtual void PlayBlow() {}
    virtual void PlayHit() {}
    /// A number in his slot.
    virtual void ShowValue(int /*amount*/, DamageKind) {}
    /// Over his slot: what he has won or lost for the rest of the way.
    virtual void ShowChange(const std::string& /*what*/, bool /*isGain*/) {}
    /// One of his blows hit a friend.
    virtual void ShowFriendHit() {}
    virtual void PlayHeal() {}
    /// By its key; for a moment.
    virtual void PlayEffect(const std::string& /*key*/) {}
    /// What his armour does.
    virtual void SetArmourEffects(std::span<const std::shared_ptr<PassiveEffect>>) {}
    virtual void AddPassiveVisual(const std::shared_ptr<PassiveEffect>&) {}
    virtual void RemovePassiveVisual(const PassiveEffect&) {}
    virtual void ReleaseAttachedEffects() {}
};

}  // namespace game
