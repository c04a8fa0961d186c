#include "data/data_queries.h"

#include "assets/asset_registry.h"
#include "config/visual_config.h"
#include "data/rows/items.h"
#include "data/rows/run_map.h"
#include "data/rows/story.h"
#include "data/test_tables.h"
#include "engine/canvas/image.h"
#include "engine/graphics/sprite.h"

namespace game {
namespace {

using engine::Color;

TEST(DataQueries, AnIconHasTheColorOfItsGrade) {
    engine::TestWorld world;
    world.Add<VisualConfig>()->GradeColors = {Color::red, Color::green, Color::blue};
    world.Add<AssetRegistry>();
    const auto image = world.Add<engine::Image>();

    struct Case {
        int grade;
        bool isDimmed;
        Color color;
    };
    for (auto& [grade, isDimmed, color] :
         {Case{-1, false, Color::red}, Case{1, false, Color::red}, Case{2, false, Color::green},
          Case{9, false, Color::blue}, Case{2, true, Color(0, 0.5f, 0)}}) {
        const ItemRow row{.iconKey = "boat_hook", .grade = grade};
        DataQueries::ApplyIcon(&row, image, isDimmed);
        EXPECT_EQ(image->color(), color) << grade;
        ASSERT_TRUE(image->sprite());
        EXPECT_EQ(image->sprite()->name(), "boat_hook");
    }
    DataQueries::ApplyIcon<ItemRow>(nullptr, image);
    EXPECT_FALSE(image->sprite());
    DataQueries::ApplyIcon<ItemRow>(nullptr, nullptr);
}

TEST(DataQueries, HelpIsListedInItsOrder) {
    engine::TestWorld world;
    TestTables tables;
    tables.Add(HelpTopicRow{.id = 1, .topic = 7, .sortOrder = 2, .isListed = true});
    tables.Add(HelpTopicRow{.id = 2, .topic = 8, .sortOrder = 0});
    HelpTopicRow row{.id = 3, .topic = 9, .sortOrder = 1, .isListed = true};
    row.pictureKeys[1] = {"en"};
    row.pictureKeys[7] = {"pt"};
    tables.Add(row);
    tables.Load(world);

    const auto topics = DataQueries::GetHelpTopics();
    ASSERT_EQ(topics.size(), 2u);
    EXPECT_EQ(topics[0]->id, 3);
    EXPECT_EQ(topics[1]->id, 1);
    EXPECT_EQ(DataQueries::FindHelpTopic(8)->id, 2);
    EXPECT_EQ(DataQueries::FindHelpTopic(1), nullptr);

    EXPECT_EQ(DataQueries::SelectForLanguage(*topics[0]), "en");
    Localization::SetCurrent(GameLanguage::Portuguese);
    EXPECT_EQ(DataQueries::SelectForLanguage(*topics[0]), "pt");
}

TEST(DataQueries, AStageHasItsOwnListsAndPlaces) {
    engine::TestWorld world;
    TestTables tables;
    tables.Add(ModeRow{.id = 910100, .kind = 1, .playMode = PlayMode::ByLantern});
    tables.Add(ModeRow{.id = 911100, .kind = 1, .playMode = PlayMode::LowLight});
    for (int id : {910100, 911100}) {
        for (int kind : {11, 50}) {
            MapListRow row{.id = id + kind, .modeId = id, .kind = kind};
            row.ids[0] = id;
            row.ids[2] = kind;
            tables.Add(row);
        }
        tables.Add(MapTargetRow{.id = id, .modeId = id, .nodeIndex = 3});
    }
    tables.Load(world);

    EXPECT_EQ(DataQueries::FindModeByPair(1, 1)->id, 911100);
    EXPECT_EQ(DataQueries::FindModeByPair(1, 2), nullptr);
    EXPECT_EQ(DataQueries::GetModeKind(911100), 1);
    EXPECT_EQ(DataQueries::GetModeKind(1), -1);
    EXPECT_EQ(DataQueries::GetMapList(911100, 50), (std::vector<int>{911100, 50}));
    EXPECT_TRUE(DataQueries::GetMapList(911100, 60).empty());
    ASSERT_EQ(DataQueries::GetMapTargets(911100).size(), 1u);
    EXPECT_EQ(DataQueries::GetMapTargets(911100)[0]->id, 911100);
}

}  // namespace
}  // namespace game
