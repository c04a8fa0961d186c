#include "stage/stage_scene.h"

#include "engine/animation/timeline_player.h"
#include "engine/object/describe.h"
#include "map_view/map_scene_dressing.h"
#include "map_view/map_view.h"
#include "progression/run_map/map_cell.h"

namespace game {

void StageScene::Describe(engine::Type<StageScene>& type) {
    type.Base<Singleton>();
    type.Field("map", &StageScene::map);
    type.Field("places", &StageScene::places);
    type.Field("battlefield", &StageScene::battlefield);
    type.Field("introTimeline", &StageScene::introTimeline);
    type.Field("endingTimeline", &StageScene::endingTimeline);
    type.Field("altIntroTimeline", &StageScene::altIntroTimeline);
    type.Field("altEndingTimeline", &StageScene::altEndingTimeline);
}

void StageScene::ShowPlace(const MapCell& cell) {
    switch (cell.Type) {
        case CellType::Offer:
        case CellType::Treasure:
        case CellType::Event: return ShowMapBehind();
        case CellType::Unassigned:
        case CellType::Start:
        case CellType::Battle:
        case CellType::AlternativeBattle:
        case CellType::SplitBattle:
        case CellType::Boss:
        case CellType::Waypoint:
        case CellType::FixedEvent: break;
    }
    places->gameObject()->SetActive(true);
    MapSceneDressing::ShowForCell(places, cell);
    map->gameObject()->SetActive(false);
}

void StageScene::ShowMapBehind() {
    places->gameObject()->SetActive(false);
    map->ShowBehind();
}

bool StageScene::IsBattlefieldShown() const {
    return battlefield->gameObject()->activeInHierarchy();
}

}  // namespace game
