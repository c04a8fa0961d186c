#pragma once

#include "core/singleton.h"

namespace engine {
class Transform;
}

namespace game {

class MapCell;
class MapView;

/// What a stage has of its own: the run map, and the places where the party stops on its way.
class StageScene : public Singleton<StageScene> {
public:
    engine::Ref<MapView> map;
    /// As `MapSceneDressing` wants them.
    engine::Ref<engine::Transform> places;
    /// The one with the board.
    engine::Ref<engine::Transform> battlefield;

    /// Fights and campfires have places of their own. All else happens over the map.
    void ShowPlace(const MapCell& cell);
    void OpenMap();
    /// It lies behind something else.
    void ShowMapBehind();
    bool IsBattlefieldShown() const;

    static void Describe(engine::Type<StageScene>& type);
};

}  // namespace game
