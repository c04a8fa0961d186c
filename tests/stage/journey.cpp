#include "stage/journey.h"

#include "battle/party/player_character.h"
#include "battle/party/player_roster.h"
#include "engine/input/devices.h"
#include "engine/scene/scene_manager.h"
#include "map_view/map_view.h"
#include "progression/run_map/map_cell.h"
#include "progression/state/game_state.h"
#include "progression/tutorial/tutorial_flow.h"
#include "stage/stage_scene.h"

namespace game {

using engine::Key;

Journey::Journey(const Terms& terms, const Skill& skill, uint64_t seed)
    : skill_(skill), random_(seed) {
    engine::Random::InitState(seed);
    engine::SceneManager::LoadScene("system", engine::LoadSceneMode::Additive);
    world_.RunFrames(1);
    GameState::NewGame(0);
    TutorialFlow::Skip();
    auto& home = GameState::get_Inventory();
    for (auto& item : home.GetEquipmentList()) home.RaiseLevel(item.GetId(), terms.levels);
    GameState::get_Party().RefreshAll();
    InGameController::set_GameMode(terms.stageId);
    engine::SceneManager::LoadScene("gameplay");
    world_.Run(2.0f);
}

void Journey::RunFrame() {
    world_.RunFrames(1);
    record_.seconds += 1.0f / 60.0f;
}

void Journey::Tap(Key key) {
    engine::Devices::Press(key);
    RunFrame();
    engine::Devices::Release(key);
    for (int i = 0; i < 20; ++i) RunFrame();
}

void Journey::ChooseWay() {
    const auto& map = *StageScene::Instance()->map;
    float health = 0.0f;
    for (auto& member : PlayerRoster::Instance()->GetAllPlayers(true)) {
        health += member->GetHpRatio() / 4.0f;
    }
    // Who is hurt goes round a fight if he can, and nobody looks for a hard one without need.
    const auto avoids = [&](const MapCell& cell) {
        if (cell.Type == CellType::AlternativeBattle) return health < 0.9f;
        return cell.Type == CellType::Battle && health < 0.5f;
    };
    for (int i = random_.Next(3); i > 0; --i) Tap(Key::UpArrow);
    for (int i = 0; i < 3 && map.Selected() && avoids(*map.Selected()); ++i) Tap(Key::UpArrow);
    for (int i = 0; i < 3 && map.Selected() && avoids(*map.Selected()); ++i) Tap(Key::DownArrow);
    Tap(Key::Enter);
    ++record_.places;
}

Journey::Record Journey::Play() {
    constexpr float longest = 1800.0f;
    auto& stage = *InGameController::Instance();
    const auto isOver = [&] {
        return stage.GetEnd() != InGameController::End::None || record_.seconds > longest;
    };
    while (!isOver()) {
        if (stage.battle.IsRunning()) {
            ++record_.battles;
            ScriptedPlayer player(stage.battle, skill_, random_.NextBits());
            while (stage.battle.IsRunning() && !isOver()) {
                player.Play();
                RunFrame();
            }
        } else if (StageScene::Instance()->map->IsOpen()) {
            ChooseWay();
        } else {
            // Some answers, until there is nothing more to say, and the way back from a trader.
            const auto goesOn = [&] {
                return !isOver() && !stage.battle.IsRunning() &&
                       !StageScene::Instance()->map->IsOpen();
            };
            for (int i = 0; i < 4 && goesOn(); ++i) Tap(Key::Enter);
            if (goesOn()) Tap(Key::Backspace);
        }
    }
    record_.end = stage.GetEnd();
    return record_;
}

}  // namespace game
