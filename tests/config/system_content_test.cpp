#include <algorithm>

#include "config/balance_config.h"
#include "config/visual_config.h"
#include "data/data_tables.h"
#include "game_world.h"

namespace game {
namespace {

constexpr int mapKinds = 4;

TEST(SystemContent, PersistsAcrossScenesWithoutDuplicates) {
    GameWorld world;
    const auto tables = DataTables::Instance();
    const auto objects = [] {
        std::string names;
        for (auto* object : engine::GameObject::AllActive()) names += object->name() + " ";
        return names;
    };
    engine::SceneManager::LoadScene("engine/lit_objects");
    world.RunFrames(2);
    const std::string before = objects();
    engine::SceneManager::LoadScene("system", engine::LoadSceneMode::Additive);
    world.RunFrames(2);
    EXPECT_EQ(objects(), before);
    EXPECT_TRUE(tables);
    EXPECT_EQ(DataTables::Instance(), tables);
}

TEST(SystemContent, VisualConfigListsHaveAllEntries) {
    GameWorld world;
    EXPECT_EQ(VisualConfig::get_MapSlotPositions().size(), 4u);
    EXPECT_EQ(VisualConfig::get_BadgeOffsets().size(), 4u);
    EXPECT_EQ(VisualConfig::get_MapLinkColors().size(), mapKinds);
    EXPECT_EQ(VisualConfig::get_MapLayouts().size(), mapKinds);
    EXPECT_FALSE(VisualConfig::get_GradeColors().empty());
}

TEST(SystemContent, BalanceConfigListsHaveAllEntries) {
    GameWorld world;
    EXPECT_EQ(BalanceConfig::get_GaugeSteps().size(), 11u);
    EXPECT_EQ(BalanceConfig::get_MapParameters().size(), mapKinds);

    auto& levels = BalanceConfig::get_LevelThresholds();
    EXPECT_EQ(levels.size(), 21u);
    EXPECT_EQ(std::ranges::adjacent_find(levels, std::greater_equal()), levels.end());

    for (int boss = 0; boss < 3; ++boss) {
        EXPECT_EQ(BalanceConfig::get_GroupTables().Select(boss).size(), 4u);
    }
    EXPECT_EQ(BalanceConfig::get_GroupTables().PhaseEnds.size(), 4u);

    EXPECT_EQ(BalanceConfig::get_ExtraGoods().size(), 5u);
}

}  // namespace
}  // namespace game
