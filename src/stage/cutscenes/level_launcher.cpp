#include "stage/cutscenes/level_launcher.h"

#include "assets/asset_registry.h"
#include "audio/sfx_request_queue.h"
#include "core/localization.h"
#include "data/data_tables.h"
#include "data/rows/story.h"
#include "engine/base/state.h"
#include "engine/object/describe.h"
#include "engine/scene/scene_manager.h"
#include "input/input_context_gate.h"
#include "progression/state/game_state.h"

namespace game {

namespace {

struct NextScript {
    /// Id of the script to play. The default is the first script of the story; it is played if the
    /// scene was loaded without `StartLevel`.
    int id = LevelLauncher::LevelIdFor(StageNumber::FirstSteps, 0);
    std::string nextScene = "hut";
};

NextScript& Next() { return engine::State<NextScript>(); }

}  // namespace

void LevelLauncher::Describe(engine::Type<LevelLauncher>& type) {
    type.Base<Behaviour>();
    type.Field("player", &LevelLauncher::player);
    type.Method("LoadStoredScene", &LevelLauncher::LoadStoredScene);
    type.OnStart(&LevelLauncher::Start);
    type.OnUpdate(&LevelLauncher::Update);
    type.OnDestroy(&LevelLauncher::OnDestroy);
}

int LevelLauncher::LevelIdFor(int stage, int bossPhase) {
    constexpr int firstKey = 100;
    const int ending = stage == StageNumber::LastFire && bossPhase == 1 ? 1 : 0;
    const int key = firstKey + 10 * stage + ending;
    const auto& steps = DataTables::GetAllScriptSteps();
    for (auto& script : DataTables::GetAllScripts()) {
        const bool hasSteps = std::ranges::any_of(
            steps, [&script](auto& step) { return step.scriptId == script.id; });
        if (script.levelKey == key && hasSteps) return script.id;
    }
    return 0;
}

void LevelLauncher::StartLevel(int scriptId, std::string nextScene) {
    Next() = {scriptId, std::move(nextScene)};
    engine::SceneManager::LoadScene("story");
}

void LevelLauncher::LoadStoredScene() {
    if (!Next().nextScene.empty()) engine::SceneManager::LoadScene(Next().nextScene);
}

void LevelLauncher::Start() {
    if (!GameState::get_IsLoaded()) Localization::InitFromSystem();
    SfxRequestQueue::Reset();
    player->Load(Next().id);
}

void LevelLauncher::Update() {
    if (player->IsFinished()) LoadStoredScene();
    SfxRequestQueue::Tick();
}

void LevelLauncher::OnDestroy() {
    InputContextGate::ForgetScene();
    AssetRegistry::ReleaseAll();
    SfxRequestQueue::Reset();
}

}  // namespace game
