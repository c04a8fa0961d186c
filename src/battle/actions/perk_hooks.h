#pragma once

#include "engine/object/ref.h"

namespace game {

class ActionOwner;
class BattleAction;
class PassiveEffect;
class PlayerCharacter;
class TargetRef;

// What the perks of a character's armour do while actions resolve. Each function looks at all of
// them; who wears none, and who is no character, has none.

struct HitDealt {
    int damage = 0;
    bool isMagical = false;
    /// The target lived until then.
    bool killed = false;
    /// The target was winding up.
    bool interrupted = false;
};
void OnHitDealt(ActionOwner& owner, const TargetRef& target, const HitDealt& hit);

/// `unguardedDamage` is what the hit would have done if nothing made him immune.
void OnDamageTaken(PlayerCharacter& character, ActionOwner& attacker, int unguardedDamage);

void OnHealGiven(ActionOwner& owner, const TargetRef& target, int amount);

/// An action of his brought a state to somebody.
void OnStatusApplied(ActionOwner& owner, const TargetRef& target, PassiveEffect& applied);

/// Once a frame while he is down and something will raise him.
void OnDownTick(PlayerCharacter& character);

/// What speaks for a blow against this target: 0.1 are 10 percent more.
float GetSituationalBonus(ActionOwner& owner, const TargetRef& target, bool isMagical);

}  // namespace game
