#pragma once

#include <string>

#include "engine/math/vector.h"
#include "engine/object/ref.h"

namespace game {

class ItemUseAction;
class PlayerCharacter;
class TargetRef;
class UnitBase;
class UnitStats;

/// The base class of everything that can use actions: characters, enemy units, and the party's
/// battle item.
class ActionOwner {
public:
    virtual ~ActionOwner() = default;

    // These three functions return the owner as its real type. Two of them return null.

    virtual engine::Ref<PlayerCharacter> AsPlayer() { return nullptr; }
    virtual engine::Ref<UnitBase> AsUnit() { return nullptr; }
    virtual engine::Ref<ItemUseAction> AsHolder() { return nullptr; }
    /// Returns whether the owner belongs to the party.
    virtual bool IsPlayerSide() const = 0;

    /// Returns the owner's board cell. For a large unit, that is its cell with the lowest x and y.
    virtual engine::Vector2Int GetCell() const = 0;
    /// Returns the owner's size in cells minus 1: (0, 0) for one cell, (1, 0) for two side by side.
    virtual engine::Vector2Int GetSizeOffset() const { return {}; }
    /// Returns the board cell to which the cells of an `AreaPattern` are relative: the middle
    /// column of a large unit.
    engine::Vector2Int GetAnchorCell() const;

    // Timers of the owner, who is busy while he casts an action and while he rests after it.

    virtual void StartCastGauge(float seconds) = 0;
    virtual void StartCooldownGauge(float seconds) = 0;
    virtual bool IsCastDone() const = 0;
    virtual bool IsMoving() const { return false; }
    /// Returns whether a status effect keeps the owner from acting.
    virtual bool IsStunned() const { return false; }

    virtual UnitStats& GetStats() = 0;
    /// Returns the name for the battle log.
    virtual const std::string& GetName() const = 0;

    /// Returns whether `target` refers to this owner.
    bool IsSame(const TargetRef& target) const;
};

}  // namespace game
