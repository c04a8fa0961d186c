#include "progression/items/inventory.h"

#include "engine/app/wall_clock.h"
#include "progression/items/item_records.h"
#include "progression/items/item_tables.h"
#include "progression/small_party.h"

namespace game {
namespace {

TEST(Inventory, AddAndRemoveCanChangeTheLevelOfEquipment) {
    SmallParty world;
    struct Case {
        int itemId;
        int count;
        int level;
        bool (Inventory::*change)(int, int);
        int amount;
        bool isDone;
        int countAfter;
        int levelAfter;
    };
    constexpr int sword = SmallParty::Sword;
    constexpr int spoon = SmallParty::Spoon;
    const Case cases[] = {
        {sword, 0, 1, &Inventory::Add, 3, true, 1, 3},
        {sword, 1, 4, &Inventory::Add, 10, true, 1, 5},
        {sword, 1, 5, &Inventory::Add, 1, false, 1, 5},
        {spoon, 1, 0, &Inventory::Add, 3, true, 4, 0},
        {sword, 1, 3, &Inventory::TryAdd, 2, true, 3, 3},
        {spoon, 2, 0, &Inventory::TryAdd, 99998, false, 2, 0},
        {sword, 1, 3, &Inventory::Remove, 3, true, 0, 1},
        {sword, 2, 1, &Inventory::Remove, 1, true, 1, 1},
        {sword, 0, 1, &Inventory::Remove, 1, false, 0, 1},
        {spoon, 2, 0, &Inventory::Remove, 3, false, 2, 0},
        {sword, 0, 1, &Inventory::RaiseLevel, 1, false, 0, 1},
        {sword, 1, 4, &Inventory::RaiseLevel, 3, true, 1, 5},
        {sword, 1, 5, &Inventory::LowerLevel, 10, true, 1, 1},
        {sword, 1, 1, &Inventory::LowerLevel, 1, false, 1, 1},
        {spoon, 1, 0, &Inventory::RaiseLevel, 1, false, 1, 0},
    };
    for (auto& test : cases) {
        Inventory inventory;
        inventory.Load({{test.itemId, test.count, test.level, 0}});
        EXPECT_EQ((inventory.*test.change)(test.itemId, test.amount), test.isDone);
        EXPECT_EQ(inventory.GetOwnedCount(test.itemId), test.countAfter) << &test - cases;
        EXPECT_EQ(inventory.GetGearValue(test.itemId), test.levelAfter) << &test - cases;
    }
}

TEST(Inventory, SortsListsByTheSelectedSortMode) {
    SmallParty world;
    Inventory inventory;
    inventory.Load({{SmallParty::Sword, 1, 2, 30},
                    {SmallParty::Hook, 1, 4, 20},
                    {SmallParty::SwordPiece, 3, 0, 20},
                    {SmallParty::Cloak, 1, 1, 10},
                    {SmallParty::Shield, 0, 5, 50}});

    using Mode = ItemTables::SortMode;
    auto sorted = [&](Mode mode) {
        auto entries = inventory.GetEquipmentList();
        for (auto& piece : inventory.CopySpecialItems()) entries.push_back(piece);
        entries.emplace_back();
        ItemTables::SortEntries(entries, mode);
        std::vector<int> ids;
        for (auto& entry : entries) ids.push_back(entry.GetId());
        return ids;
    };
    constexpr int hook = SmallParty::Hook;
    constexpr int cloak = SmallParty::Cloak;
    constexpr int sword = SmallParty::Sword;
    constexpr int piece = SmallParty::SwordPiece;
    EXPECT_EQ(sorted(Mode::Newest), (std::vector<int>{0, sword, hook, piece, cloak}));
    EXPECT_EQ(sorted(Mode::TableOrder), (std::vector<int>{0, hook, cloak, sword, piece}));
    EXPECT_EQ(sorted(Mode::Level), (std::vector<int>{0, hook, sword, cloak, piece}));
    EXPECT_EQ(sorted(Mode::LinkedLevel), (std::vector<int>{0, piece, hook, cloak, sword}));
}

TEST(Inventory, GrantsMaterialOrAllEquipmentAtOnce) {
    SmallParty world;
    using P = SmallParty;
    Inventory inventory;
    inventory.GetOrCreate(P::SwordPiece);
    EXPECT_FALSE(inventory.HasSpecialItem());
    inventory.GrantAllSpecialItems(2);
    EXPECT_TRUE(inventory.HasSpecialItem());
    EXPECT_EQ(inventory.GetOwnedIds(), std::vector<int>{P::SwordPiece});
    EXPECT_EQ(inventory.GetWeaponPieceLinks(), std::vector{1});
    EXPECT_EQ(inventory.GetArmourPieceLinks(), std::vector<int>{});
    inventory.SetAtLeast(P::SwordPiece, 1);
    EXPECT_EQ(inventory.GetOwnedCount(P::SwordPiece), 2);
    inventory.SetAtLeast(P::SwordPiece, 7);
    EXPECT_EQ(inventory.GetOwnedCount(P::SwordPiece), 7);

    inventory.GrantAllEquipment(1);
    EXPECT_EQ(inventory.GetOwnedIds(),
              (std::vector<int>{P::SwordPiece, P::Hook, P::Pike, P::Candle, P::Shield, P::Cloak,
                                P::Plate, P::Sword, P::Staff}));
}

TEST(Inventory, UpdatesTheCountsInAListAndRemovesItemsThatAreNoLongerOwned) {
    SmallParty world;
    engine::WallClock::StopAt(engine::DateTime::FromSeconds(1000));
    Inventory inventory;
    inventory.TryAdd(SmallParty::SwordPiece, 4);
    inventory.TryAdd(SmallParty::Oil, 1);
    auto listed = inventory.CopySpecialItems();
    ASSERT_EQ(listed.size(), 1u);

    engine::WallClock::StopAt(engine::DateTime::FromSeconds(2000));
    inventory.TryConsume(SmallParty::SwordPiece, 3);
    EXPECT_EQ(listed[0].Count, 4);
    const auto before = listed[0].Time;
    inventory.SyncList(listed);
    EXPECT_EQ(listed[0].Count, 1);
    EXPECT_EQ(listed[0].Time, before + 1000);

    inventory.TryConsume(SmallParty::SwordPiece, 1);
    inventory.SyncList(listed);
    EXPECT_TRUE(listed.empty());
}

}  // namespace
}  // namespace game
