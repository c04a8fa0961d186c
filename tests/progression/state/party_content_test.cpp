#include "data/data_tables.h"
#include "data/rows/items.h"
#include "game_world.h"
#include "progression/items/item_tables.h"
#include "progression/state/game_state.h"

namespace game {
namespace {

/// Starts a new game with the game's real tables.
class PartyContent : public testing::Test {
protected:
    PartyContent() { GameState::NewGame(0); }

    GameWorld world;
};

TEST_F(PartyContent, InitialEquipmentOfAllMembersIsInTheInventory) {
    auto& home = GameState::get_Inventory();
    for (int position = 0; position < 4; ++position) {
        auto& member = GameState::get_Party().GetMember(position);
        for (auto* entry : {&member.WeaponEntry, &member.ArmourEntry, &member.HandItems[0],
                            &member.HandItems[1]}) {
            EXPECT_FALSE(entry->IsEmpty());
            EXPECT_EQ(home.GetFreeCount(entry->GetId()), 0) << entry->GetId();
        }
    }
}

TEST_F(PartyContent, EquipmentAndItsMaterialReferToEachOther) {
    struct Case {
        int definitionId;
        int itemId;
        int pieceId;
    };
    for (auto [definitionId, itemId, pieceId] :
         {Case{100010, 360010, 360015}, Case{200110, 350050, 350055}, Case{200050, 0, 0}}) {
        EXPECT_EQ(ItemTables::MapDefinitionToItem(definitionId), itemId);
        const bool isWeapon = definitionId < 200000;
        EXPECT_EQ(isWeapon ? ItemTables::FindWeaponUnlockId(definitionId)
                           : ItemTables::FindArmourUnlockId(definitionId),
                  pieceId);
        const OwnedEntry piece(pieceId);
        EXPECT_EQ(isWeapon ? piece.GetWeaponUnlockLink() : piece.GetArmourUnlockLink(), itemId);
        EXPECT_EQ(isWeapon ? piece.GetArmourUnlockLink() : piece.GetWeaponUnlockLink(), 0);
        EXPECT_EQ(piece.GetLinkedName(), itemId ? DataTables::GetTextCurrent(itemId) : "");
    }
}

TEST_F(PartyContent, EachCombinationOfBattleItemPartsHasItsOwnAction) {
    auto& upgrades = GameState::get_Collection();
    EXPECT_EQ(upgrades.GetItemActionRow(), nullptr);
    EXPECT_EQ(upgrades.GetItemCharges(), 0);

    std::vector<UpgradeLevel*> firstParts;
    std::vector<UpgradeLevel*> secondParts;
    for (auto& [id, upgrade] : upgrades.Upgrades()) {
        if (upgrade.GetKind() == UpgradeKind::ItemFirstPart) firstParts.push_back(&upgrade);
        if (upgrade.GetKind() == UpgradeKind::ItemSecondPart) secondParts.push_back(&upgrade);
    }
    ASSERT_GT(firstParts.size(), 1u);
    std::set<const ActionRow*> actions;
    for (auto* first : firstParts) {
        first->Level = 1;
        EXPECT_EQ(upgrades.GetItemCharges(), 1);
        for (auto* other : firstParts) EXPECT_EQ(upgrades.CanChoose(*other), other == first);
        actions.insert(upgrades.GetItemActionRow());
        for (auto* second : secondParts) {
            second->Level = 1;
            actions.insert(upgrades.GetItemActionRow());
            second->Level = 0;
        }
        first->Level = 0;
    }
    EXPECT_FALSE(actions.contains(nullptr));
    EXPECT_EQ(actions.size(), firstParts.size() * (secondParts.size() + 1));
}

}  // namespace
}  // namespace game
