#include "ui/numbered_row_list.h"

#include "config/visual_config.h"
#include "engine/canvas/image.h"
#include "engine/text/rich_text.h"
#include "game_world.h"

namespace game {
namespace {

TEST(NumberedRowList, HasTheNumberOfRowsSetInTheConfiguration) {
    GameWorld world;
    const auto looks = VisualConfig::Instance();
    looks->SlotEffectRowCount = 10;
    looks->UnitEffectRowCount = 2;
    auto root = engine::GameObject::Create("List");
    for (const char* name : {"Row01", "Row10"}) {
        auto row = engine::GameObject::Create(name);
        row->transform()->SetParent(root->transform());
        for (auto part : {world.Add<engine::Image>("Icon")->gameObject(),
                          world.Add<engine::RichText>("Label")->gameObject()}) {
            part->transform()->SetParent(row->transform());
        }
    }

    NumberedRowList list;
    list.Init(*root->transform(), true);
    ASSERT_EQ(list.rows.size(), 10u);
    for (const int index : {0, 9}) {
        EXPECT_FALSE(list.rows[index].rowObject->activeSelf());
        EXPECT_TRUE(list.rows[index].icon);
        EXPECT_TRUE(list.rows[index].label);
    }
    EXPECT_FALSE(list.rows[1].rowObject) << "the prefab has no row with this number";
    list.Init(*root->transform(), false);
    EXPECT_EQ(list.rows.size(), 2u);
}

}  // namespace
}  // namespace game
