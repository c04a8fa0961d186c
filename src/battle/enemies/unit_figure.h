#pragma once

#include <memory>
#include <string>

#include "core/countdown_timer.h"
#include "data/damage_kind.h"
#include "engine/math/curve.h"
#include "engine/math/vector.h"

namespace game {

class BattleAction;
class PassiveEffect;
struct ActionRow;
struct Aim;

/// What a unit tells its figure on the screen, and what it wants to know of it. This one shows
/// nothing, but takes its time like those that do: so a battle without a picture runs just as long.
class UnitFigure {
public:
    /// Seconds: figures that come, go, and change their phase keep to them.
    static constexpr float appearTime = 1.5f;
    static constexpr float deathTime = 1.8f;
    static constexpr float phaseTime = 2.0f;

    virtual ~UnitFigure() = default;

    virtual void Update(float seconds);
    virtual void SetPaused(bool) {}

    /// It changes its phase, and the unit can't act.
    virtual bool IsBusy() const { return phaseTimer_.IsRunning(); }
    /// It isn't there yet, and can't be hit.
    virtual bool IsAppearing() const { return appearTimer_.IsRunning(); }
    virtual bool IsDying() const { return isDying_; }
    /// Nothing is left of it.
    virtual bool IsGone() const { return isDying_ && deathTimer_.IsDone(); }
    virtual float GetHeight() const { return 0.0f; }
    /// As `GaugeOwner` has it.
    virtual engine::Vector3 GetMarkerOffset() const { return {}; }
    /// How fast the unit steps.
    virtual int GetSpeedPercent() const { return 100; }
    /// Null for an even speed.
    virtual const engine::AnimationCurve* GetMoveCurve(engine::Vector2Int /*direction*/) const {
        return nullptr;
    }

    virtual void StartAppear() { appearTimer_.Start(appearTime); }
    virtual void PlayDeath();
    /// It staggers back, or rages from here on.
    virtual void PlayPhaseShift() { phaseTimer_.Start(phaseTime); }
    virtual void PlayPhaseRecolour() { phaseTimer_.Start(phaseTime); }

    virtual void ReturnToIdle() {}
    virtual void PlayMoveState(engine::Vector2Int /*from*/, engine::Vector2Int /*to*/) {}
    /// It winds up.
    virtual void ApplyActionTint() {}
    /// Its blow begins, with the effects and sounds of the action.
    virtual void PlayActionAnimation(const ActionRow&) {}
    /// The blow that has begun will shake the scene.
    virtual void SetShakeOnEffect(bool) {}
    virtual void PlayHitShake(DamageKind) {}
    virtual void PlayHeal() {}
    /// By its key; for a moment.
    virtual void PlayEffect(const std::string& /*key*/) {}
    /// Something keeps it from acting.
    virtual void SetStatusState(bool /*held*/) {}
    virtual void ShowAim(const Aim&) {}
    virtual void AddPassiveVisual(const std::shared_ptr<PassiveEffect>&) {}
    virtual void RemovePassiveVisual(const PassiveEffect&) {}
    /// A number over it.
    virtual void ShowValue(int /*amount*/, DamageKind) {}

protected:
    // What figures that show something go by.

    const CountdownTimer& AppearTimer() const { return appearTimer_; }
    const CountdownTimer& DeathTimer() const { return deathTimer_; }

private:
    CountdownTimer appearTimer_;
    CountdownTimer phaseTimer_;
    CountdownTimer deathTimer_;
    bool isDying_ = false;
};

}  // namespace game
