#include "data/data_tables.h"
#include "data/rows/items.h"
#include "game_world.h"
#include "progression/fake_fighters.h"
#include "progression/items/item_tables.h"
#include "progression/state/game_state.h"

namespace game {
namespace {

/// A new game with what the content gives it.
class PartyContent : public testing::Test {
protected:
    PartyContent() { GameState::NewGame(0); }

    GameWorld world;
};

std::vector<float> NumbersOf(const UnitStats& stats) {
    std::vector<float> numbers{static_cast<float>(stats.GetMaxHp()), stats.GetGuard(),
                               stats.GetSpeed()};
    for (int i = 0; i < statChannelCount; ++i) {
        const auto channel = static_cast<StatChannel>(i);
        const bool isRate = channel >= StatChannel::CastRate;
        numbers.push_back(isRate ? stats.GetRate(channel) : stats.GetRaw(channel));
    }
    return numbers;
}

TEST_F(PartyContent, TheSheetShowsWhatSomebodyHasInAFight) {
    auto& home = GameState::get_Inventory();
    auto& upgrades = GameState::get_Collection();
    for (auto& [id, upgrade] : upgrades.Upgrades()) upgrade.Level = upgrade.GetMaxLevel();
    auto& member = GameState::get_Party().GetMember(0);

    // Nothing, and one item of each kind: for one hand, for both, shields.
    std::map<int, int> handItems{{0, 0}};
    for (auto& row : DataTables::GetAllItems()) {
        if (row.category == 10) handItems.try_emplace(row.subKind, row.id);
    }
    ASSERT_EQ(handItems.size(), 9u);
    for (auto& weapon : DataTables::GetAllWeapons()) {
        for (auto& armour : DataTables::GetAllArmour()) {
            for (int level = 1; level <= 5; ++level) {
                home.GetOrCreate(ItemTables::FindWeaponItem(weapon.id)).Level = level;
                home.GetOrCreate(ItemTables::FindArmourItem(armour.id)).Level = level;
                member.SetWeapon(weapon.id);
                member.SetArmour(armour.id);

                FakeMember fighter;
                fighter.defensiveItems = {&member.HandItems[0], &member.HandItems[1]};
                UnitStats fighting;
                fighting.Multipliers = upgrades.BuildMultiplierSet();
                fighting.InitWithOwner(engine::Ref(&fighter), weapon.id, level, armour.id, level);
                for (auto [subKind, itemId] : handItems) {
                    member.SetHandItem(0, itemId);
                    EXPECT_EQ(NumbersOf(member.BuildStats()), NumbersOf(fighting))
                        << weapon.id << ' ' << armour.id << ' ' << level << ' ' << itemId;
                }
            }
        }
    }
}

TEST_F(PartyContent, EverybodyOwnsWhatHeStartsWith) {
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

TEST_F(PartyContent, TheBattleItemIsOneOfEachPart) {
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
