#pragma once

#include <string>
#include <vector>

namespace game {

class ConsumableGauge;
class InventoryStorage;
class MapEvent;
class UnitStats;

/// One of the party, as events on the run map change him.
class Traveller {
public:
    virtual ~Traveller() = default;

    /// Takes part.
    virtual bool IsActive() const = 0;
    virtual bool IsAlive() const = 0;
    /// Also of who is down: he gets up.
    virtual void SetHpFraction(float fraction) = 0;
    virtual bool AddExperience(int amount) = 0;
    virtual UnitStats& GetStats() = 0;
    /// The player sees beside him what he has won or lost.
    virtual void ShowChange(const std::string& what, bool isGain) = 0;
};

/// The stage that a run map leads through. Whoever runs it derives from this: it says who is on his
/// way and what he carries, and begins what the map finds for him.
class MapStage {
public:
    virtual ~MapStage() = default;

    /// By their index.
    virtual std::vector<Traveller*> GetParty() = 0;
    virtual InventoryStorage& GetBag() = 0;
    /// What was found lies here until the party has chosen what to take.
    virtual InventoryStorage& GetLoot() = 0;
    virtual ConsumableGauge& GetGauge() = 0;

    /// Against whom the current cell names. Where the way splits, it is the encounter with the
    /// cell's own index.
    virtual void StartBattle() = 0;
    virtual void ShowWaypoint() = 0;
    virtual void ShowOffer(const std::vector<int>& itemIds) = 0;
    /// The loot has them already.
    virtual void ShowTreasure(const std::vector<int>& itemIds) = 0;
    virtual void ShowEvent(const MapEvent& event) = 0;
    virtual void StartScript(int scriptId) = 0;

    /// Money goes into the bag, all else to the loot. False when there is no room for it: then it
    /// is lost.
    bool GiveItem(int itemId);
};

}  // namespace game
