#pragma once

#include "stage/cutscenes/cutscene_script_player.h"

namespace game {

/// Controls the scene `story`, which plays a story script between two other scenes.
///
///     int script = LevelLauncher::LevelIdFor(StageNumber::OldRoad, 0);
///     if (script) LevelLauncher::StartLevel(script, "hut");
class LevelLauncher : public engine::Behaviour {
public:
    engine::Ref<CutsceneScriptPlayer> player;

    /// Returns the id of the story script that is played when a stage was won, or 0 if there is
    /// none. `stage` is a `StageNumber`. `bossPhase` is the run's `RunMap::BossPhase`, which
    /// selects one of two endings after the last stage.
    static int LevelIdFor(int stage, int bossPhase);
    /// Loads the scene `story`, which plays the script and then loads `nextScene`. If `nextScene`
    /// is empty, the game stays in the scene `story`.
    static void StartLevel(int scriptId, std::string nextScene);
    /// Loads the `nextScene` of `StartLevel` at once, even if the script hasn't ended.
    void LoadStoredScene();

    static void Describe(engine::Type<LevelLauncher>& type);

private:
    void Start();
    void Update();
    void OnDestroy();
};

}  // namespace game
