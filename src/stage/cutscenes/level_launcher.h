#pragma once

#include "stage/cutscenes/cutscene_script_player.h"

namespace game {

/// Drives the scene `story`: what is told between two other scenes.
///
///     int script = LevelLauncher::LevelIdFor(StageNumber::OldRoad, 0);
///     if (script) LevelLauncher::StartLevel(script, "hut");
class LevelLauncher : public engine::Behaviour {
public:
    engine::Ref<CutsceneScriptPlayer> player;

    /// The script that follows a stage, by its `StageNumber`: the first one opens the story.
    /// Whoever waited at the end of the last one (`RunMap::BossPhase`) decides how the story ends.
    /// 0 when nothing is told.
    static int LevelIdFor(int stage, int bossPhase);
    /// Loads the scene. Without a next one the player stays there.
    static void StartLevel(int scriptId, std::string nextScene);
    /// Goes on to the next scene, whether the script has been read or not.
    void LoadStoredScene();

    static void Describe(engine::Type<LevelLauncher>& type);

private:
    void Start();
    void Update();
    void OnDestroy();
};

}  // namespace game
