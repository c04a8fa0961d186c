#include "showcase/overview_tile.h"

#include "engine/base/error.h"
#include "test_world.h"

namespace game {
namespace {

TEST(OverviewTile, CantBeACopyOfAnObjectThatContainsIt) {
    engine::TestWorld world;
    const auto page = engine::GameObject::Create("Page");
    const auto list = engine::GameObject::Create("List");
    list->transform()->SetParent(page->transform());
    EXPECT_THROW(OverviewTile(page, list->transform(), 0, "A tile"), engine::Error);
}

}  // namespace
}  // namespace game
