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

/// Who acts: a character, an enemy unit, or the party with its battle item.
class ActionOwner {
public:
    virtual ~ActionOwner() = default;

    // One of them answers.

    virtual engine::Ref<PlayerCharacter> AsPlayer() { return nullptr; }
    virtual engine::Ref<UnitBase> AsUnit() { return nullptr; }
    virtual engine::Ref<ItemUseAction> AsHolder() { return nullptr; }
    /// He stands on the party's half.
    virtual bool IsPlayerSide() const = 0;

    /// A board cell: of a unit, its lowest corner.
    virtual engine::Vector2Int GetCell() const = 0;
    /// From there to the opposite corner of what he covers.
    virtual engine::Vector2Int GetSizeOffset() const { return {}; }
    /// Where his actions begin: the middle column of what he covers.
    engine::Vector2Int GetAnchorCell() const;

    virtual void StartCastGauge(float seconds) = 0;
    virtual void StartCooldownGauge(float seconds) = 0;
    virtual bool IsCastDone() const = 0;
    virtual bool IsMoving() const { return false; }
    /// Something keeps him from acting.
    virtual bool IsStunned() const { return false; }

    virtual UnitStats& GetStats() = 0;
    /// For the log.
    virtual const std::string& GetName() const = 0;

    bool IsSame(const TargetRef& target) const;
};

}  // namespace game
