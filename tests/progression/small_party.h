#pragma once

#include <functional>

#include "config/balance_config.h"
#include "data/test_tables.h"

namespace game {

/// A world with few things and round numbers, and with four who own little of it: the first has the
/// sword and the hook, the others staff and candle, and all wear the cloak.
class SmallParty : public engine::TestWorld {
public:
    enum Item {
        Hook = 320110,
        Pike = 320210,  // for both hands
        Candle = 320310,
        Shield = 320610,  // 10 more defence
        Cloak = 350010,   // allows all hand items; a larger bag
        Plate = 350110,   // allows hook and pike; more defence, slower with each level
        Sword = 360010,   // 100 in all but magic
        Staff = 360020,
        SwordPiece = 360015,
        Oil = 330010,
        Coal = 331010,         // worth 20 embers
        Spoon = 332010,        // worth 25 gold
        Candlestick = 332030,  // two cells high
        Picture = 332060,      // two by two, one to a stack
        Embers = 340000,
    };
    enum Upgrade { HitPoints = 129000, BagSize = 145000, Haggling = 146000 };

    SmallParty() : SmallParty([](TestTables&) {}) {}

    engine::Ref<BalanceConfig> balance;

protected:
    /// With more rows.
    explicit SmallParty(const std::function<void(TestTables&)>& addRows);

private:
    void AddWeapons();
    void AddArmour();
    void AddItems();
    void AddUpgrades();
    /// With an effect that brings it, and armour's effect.
    void AddState(const PassiveRow& row);

    TestTables tables_;
};

}  // namespace game
