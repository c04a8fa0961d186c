#include "data/data_tables.h"
#include "data/rows/battle.h"
#include "data/rows/items.h"
#include "engine/content/resources.h"
#include "progression/items/item_tables.h"
#include "progression/state/game_state.h"
#include "test_world.h"

namespace game {
namespace {

/// A new game with what the content gives it.
class PartyContent : public testing::Test {
protected:
    PartyContent() {
        engine::Object::Instantiate(
            engine::Resources::Load<engine::GameObject>("system/balance_config"));
        world.Add<DataTables>();
        GameState::NewGame(0);
    }

    engine::TestWorld world;
};

/// Holds in a fight what a member of the party holds at home.
class Fighter : public engine::Object, public PartyFighter {
public:
    explicit Fighter(const CharacterModel& model) : model_(model) {}

    int GetMaxHp() const override { return 0; }
    void TakeDamage(int, DamageKind) override {}
    void AddStatusVisual(const std::shared_ptr<PassiveEffect>&) override {}
    void RemoveStatusVisual(const PassiveEffect&) override {}
    float GetHpRatio() const override { return 1.0f; }
    std::array<const OwnedEntry*, 3> GetDefensiveItems() const override {
        return {&model_.HandItems[0], &model_.HandItems[1], nullptr};
    }
    void ShowArmourEffects(std::span<const std::shared_ptr<PassiveEffect>>) override {}
    const std::string& name() const override { return model_.Name; }
    void SetName(std::string) override {}

private:
    const CharacterModel& model_;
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

    std::vector<int> handItems{0};
    for (auto& row : DataTables::GetAllItems()) {
        if (row.category == 10 && !ItemTables::IsReserved(row.id)) handItems.push_back(row.id);
    }
    for (auto& weapon : DataTables::GetAllWeapons()) {
        for (auto& armour : DataTables::GetAllArmour()) {
            for (int level = 1; level <= 5; ++level) {
                home.GetOrCreate(ItemTables::FindWeaponItem(weapon.id)).Level = level;
                home.GetOrCreate(ItemTables::FindArmourItem(armour.id)).Level = level;
                member.SetWeapon(weapon.id);
                member.SetArmour(armour.id);
                const size_t item = (weapon.id + armour.id + level) % handItems.size();
                member.SetHandItem(0, handItems[item]);

                Fighter fighter(member);
                UnitStats fighting;
                fighting.Multipliers = upgrades.BuildMultiplierSet();
                fighting.InitWithOwner(engine::Ref(&fighter), weapon.id, level, armour.id, level);
                EXPECT_EQ(NumbersOf(member.BuildStats()), NumbersOf(fighting))
                    << weapon.id << ' ' << armour.id << ' ' << level;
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
