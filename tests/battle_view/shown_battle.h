#pragma once

#include "battle/battle.h"
#include "battle/enemies/unit_base.h"
#include "battle/enemies/unit_manager.h"
#include "battle/party/player_roster.h"
#include "battle_view/battle_board_view.h"
#include "data/rows/run_map.h"
#include "engine/graphics/camera.h"
#include "game_world.h"
#include "progression/run_map/battle_target.h"
#include "progression/state/game_state.h"
#include "progression/tutorial/tutorial_flow.h"

namespace game {

/// The party of a new game in fights that one can see.
class ShownBattle : public GameWorld {
public:
    ShownBattle() {
        fight = Instantiate("battle/fight");
        camera = Add<engine::Camera>("Camera");
        camera->fieldOfView = 26.0f;
        camera->keepsWidth = true;
        GameState::NewGame(0);
        TutorialFlow::Skip();

        interface = Instantiate("battle/interface")->transform();
        interface->SetParent(canvas->transform(), false);
        auto shown = std::make_unique<BattleBoardView>();
        view = shown.get();
        view->Init(interface, camera);
        battle.SetPicture(std::move(shown));
        PlayerRoster::Instance()->Reset();
    }

    void Begin(int encounterId) {
        place_ = {.level = 1, .factor = 1.0f, .encounterIds = {encounterId}};
        battle.StartBattlePhase({.target = std::make_shared<BattleTarget>(
                                     place_, BattleTarget::Kind::Main, std::vector<int>())});
    }

    /// Frames of the stage.
    void Play(float seconds) {
        const auto frames = static_cast<int>(seconds * 60.0f + 0.5f);
        for (int i = 0; i < frames; ++i) {
            RunFrames(1);
            battle.Step();
            view->Tick();
        }
    }

    UnitBase& Enemy(int index = 0) const { return *UnitManager::Instance()->GetAllUnits()[index]; }

    Battle battle;
    BattleBoardView* view = nullptr;
    engine::Ref<engine::GameObject> fight;
    engine::Ref<engine::Camera> camera;
    engine::Ref<engine::Transform> interface;

private:
    MapTargetRow place_;
};

}  // namespace game
