#pragma once

#include "core/singleton.h"

namespace engine {
class TimelinePlayer;
class Transform;
}  // namespace engine

namespace game {

class MapCell;
class MapView;

/// What a stage has of its own: the run map, and the places where the party stops on its way.
class StageScene : public Singleton<StageScene> {
public:
    engine::Ref<MapView> map;
    /// As `MapSceneDressing` wants them.
    engine::Ref<engine::Transform> places;
    /// That of them which has the board.
    engine::Ref<engine::Transform> battlefield;
    /// What is shown before the fight with the stage's boss, and after it. There may be none.
    engine::Ref<engine::TimelinePlayer> introTimeline;
    engine::Ref<engine::TimelinePlayer> endingTimeline;
    /// For the other boss, who stands there when `RunMap::BossPhase` is 1.
    engine::Ref<engine::TimelinePlayer> altIntroTimeline;
    engine::Ref<engine::TimelinePlayer> altEndingTimeline;

    /// Traders, treasures and what is strange show over the map, all else in a place of its own.
    void ShowPlace(const MapCell& cell);
    /// The map, as what lies behind something else.
    void ShowMapBehind();
    bool IsBattlefieldShown() const;

    static void Describe(engine::Type<StageScene>& type);
};

}  // namespace game
