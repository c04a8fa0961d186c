#include "showcase/rich_game.h"

#include "data/data_tables.h"
#include "data/game_constants.h"
#include "data/rows/items.h"
#include "engine/scene/scene_manager.h"
#include "progression/state/game_state.h"
#include "progression/tutorial/tutorial_flow.h"

namespace game {

void RichGame::Describe(engine::Type<RichGame>& type) {
    type.Base<Behaviour>();
    type.OnStart(&RichGame::Start);
}

void RichGame::Start() {
    if (Localization::Current() == GameLanguage::Current) Localization::InitFromSystem();
    GameState::NewGame(0);
    TutorialFlow::Skip();
    auto& home = GameState::get_Inventory();
    int number = 0;
    for (auto& row : DataTables::GetAllItems()) {
        if (row.id == 0 || row.id == GameConstants::moneyId) continue;
        OwnedEntry& entry = home.GetOrCreate(row.id);
        entry.AddCount(5 - entry.Count);
        entry.LevelUp(number++ % OwnedEntry::maxLevel);
        entry.Time = number;
    }
    GameState::get_Party().RefreshAll();
    GameState::get_Wallet().AddMoney(4200);
    GameState::get_UnlockStore().AddClear(
        GameConstants::GetUnlockId(StageNumber::OldRoad, PlayMode::ByLantern));
    engine::SceneManager::LoadScene("hut");
}

}  // namespace game
