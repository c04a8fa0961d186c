#include "map_view/map_scene_dressing.h"

#include <set>

#include "core/core_utilities.h"
#include "data/data_tables.h"
#include "engine/content/content.h"
#include "game_world.h"
#include "progression/run_map/run_map.h"

namespace game {
namespace {

using engine::GameObject;
using engine::Ref;
using engine::Transform;

/// Returns the names of all active objects below `parent`, each followed by a space.
std::string Describe(const Transform& parent) {
    std::string text;
    for (Transform* child : parent.GetChildren()) {
        if (child->gameObject()->activeSelf()) text += child->name() + ' ' + Describe(*child);
    }
    return text;
}

TEST(MapSceneDressing, ShowsTheObjectsForTheKindOfPlace) {
    GameWorld world;
    const auto scene = GameObject::Create("Scene");
    const auto add = [&](const char* path, std::initializer_list<const char*> children) {
        Ref<Transform> parent = scene->transform()->Find(path);
        if (!parent) {
            parent = CoreUtilities::CreateChildObject(path, scene->transform())->transform();
        }
        for (auto* child : children) CoreUtilities::CreateChildObject(child, parent);
    };
    RunMap map(*DataTables::GetMode(910300));
    const auto look = [&](CellType type) {
        const auto cells = map.GetCells();
        const auto cell = std::ranges::find(cells, type, &MapCell::Type);
        const bool isShown = MapSceneDressing::ShowForCell(scene->transform(), **cell);
        return isShown ? Describe(*scene->transform()) : "nothing";
    };
    EXPECT_EQ(look(CellType::Battle), "nothing");

    add("Place", {"Ordinary", "Boss", "SecondBoss"});
    EXPECT_EQ(look(CellType::Battle), "Place Ordinary ");
    EXPECT_EQ(look(CellType::Waypoint), "Place Ordinary ") << "the scene has no campfire";
    EXPECT_EQ(look(CellType::Boss), "Place Ordinary ") << "the variant for a boss is empty";

    add("Place/Boss", {"Hearth"});
    add("Place/SecondBoss", {"Bench"});
    add("Battlefield", {});
    add("Campfire", {});
    add("FixedEvent", {});
    add("Props", {"Wall", "Tree"});
    EXPECT_EQ(look(CellType::Waypoint), "Campfire ");
    EXPECT_EQ(look(CellType::FixedEvent), "FixedEvent ");
    EXPECT_EQ(look(CellType::Boss), "Place Boss Hearth Battlefield Props ");
    map.BossPhase = 1;
    EXPECT_EQ(look(CellType::Boss), "Place SecondBoss Bench Battlefield Props ");
    std::set<std::string> ordinary;
    for (int i = 0; i < 20; ++i) ordinary.insert(look(CellType::Battle));
    EXPECT_EQ(ordinary, (std::set<std::string>{"Place Ordinary Battlefield Props Wall ",
                                               "Place Ordinary Battlefield Props Tree "}));
}

TEST(MapSceneDressing, EachStageHasSceneryForItsBosses) {
    GameWorld world;
    for (auto [stage, keepers] : {std::pair{"stage_old_road", std::vector{"Boss"}},
                                  {"stage_drowned_wood", {"Boss"}},
                                  {"stage_last_hill", {"Boss", "SecondBoss"}}}) {
        const auto objects = engine::Content::ReadScene(stage);
        const auto places = objects[0]->transform()->Find("Places");
        EXPECT_TRUE(places->Find("Battlefield")) << stage;
        EXPECT_GE(places->Find("Props")->childCount(), 4) << stage;
        for (auto* keeper : keepers) {
            const auto ground = places->Find("Place")->Find(keeper);
            EXPECT_TRUE(ground && ground->childCount() > 0) << stage << ' ' << keeper;
        }
    }
}

}  // namespace
}  // namespace game
