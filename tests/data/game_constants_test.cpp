#include "data/game_constants.h"

#include "config/visual_config.h"
#include "test_world.h"

namespace game {
namespace {

TEST(GameConstants, StageIdsDependOnNumberAndPlayMode) {
    struct Case {
        int number;
        int mode;
        int id;
    };
    for (auto [number, mode, id] :
         {Case{0, 0, 910000}, Case{3, 0, 910300}, Case{1, 1, 911100}, Case{3, 2, 912300},
          Case{4, 0, 0}, Case{0, 3, 0}, Case{-1, 0, 0}, Case{0, -1, 0}}) {
        EXPECT_EQ(GameConstants::GetUnlockId(number, mode), id) << number << ", " << mode;
    }
}

TEST(GameConstants, EachItemCodeBelongsToTheExpectedGroups) {
    // Lets a function for categories take an `int`, so that it can be tested like the functions for
    // sub-kinds.
    const auto ofCategory = [](auto isOne) {
        return [isOne](int code) { return isOne(static_cast<ItemCategory>(code)); };
    };
    struct Case {
        const char* name;
        std::function<bool(int)> belongs;
        std::vector<int> codes;
    };
    for (auto& [name, belongs, expected] : {
             Case{"gear", ofCategory(&GameConstants::IsGear), {10, 60, 70}},
             Case{"levelled", ofCategory(&GameConstants::IsLevelled), {10, 20, 60, 70}},
             Case{"one hand", GameConstants::IsBasicWeaponCode, {10, 20, 30, 40}},
             Case{"both hands", GameConstants::IsDefaultGearCode, {11, 21, 31, 41}},
             Case{"physical", GameConstants::IsPhysicalCode, {10, 11}},
             Case{"magical", GameConstants::IsMagicalCode, {20, 21}},
             Case{"help", GameConstants::IsHelpCode, {30, 31}},
             Case{"healing", GameConstants::IsHealingCode, {40, 41}},
             Case{"for embers", GameConstants::IsEmberLoot, {50}},
             Case{"for gold", GameConstants::IsGoldLoot, {70}},
             Case{"material", GameConstants::IsMaterial, {100, 101, 102, 103}},
         }) {
        std::vector<int> codes;
        for (int code = -1; code < 120; ++code) {
            if (belongs(code)) codes.push_back(code);
        }
        EXPECT_EQ(codes, expected) << name;
    }
}

TEST(GameConstants, SomeAreaPatternsShareAnIcon) {
    EXPECT_EQ(GameConstants::GetKeyForId(1201), GameConstants::GetKeyForId(1012));
    EXPECT_NE(GameConstants::GetKeyForId(1013), GameConstants::GetKeyForId(1012));
    EXPECT_EQ(GameConstants::GetKeyForId(0), GameConstants::GetKeyForId(9999));
    EXPECT_EQ(GameConstants::GetKeyName(1012), "1012");
    EXPECT_NE(GameConstants::GetKeyName(4007), "4007");
    EXPECT_EQ(GameConstants::GetKeyPrefix(4007), "40");
}

TEST(GameConstants, CostHasTheColorOfHitsAndQuietHealingThatOfHealing) {
    engine::TestWorld world;
    world.Add<VisualConfig>();
    const auto* hit = &GameConstants::GetKindColor(DamageKind::Hit);
    EXPECT_EQ(&GameConstants::GetKindColor(DamageKind::Cost), hit);
    EXPECT_NE(&GameConstants::GetKindColor(DamageKind::Burning), hit);
    EXPECT_EQ(&GameConstants::GetKindColor(DamageKind::QuietHealing),
              &GameConstants::GetKindColor(DamageKind::Healing));
}

TEST(GameConstants, EachPartyMemberHasAPositionOnTheScreen) {
    for (int index = 0; index < 4; ++index) {
        EXPECT_EQ(GameConstants::GetListedId(GameConstants::IndexOfListedId(index)), index);
    }
    EXPECT_EQ(GameConstants::IndexOfListedId(4), -1);
}

}  // namespace
}  // namespace game
