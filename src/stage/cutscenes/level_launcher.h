#pragma once

#include "stage/cutscenes/cutscene_script_player.h"

namespace game {

/// Drives the scene `story`: what is told between two other scenes.
///
///     if (int script = LevelLauncher::LevelIdFor(1, 0)) LevelLauncher::StartLevel(script, "hut");
class LevelLauncher : public engine::Behaviour {
public:
    engine::Ref<CutsceneScriptPlayer> player;

    /// The script that follows a level, 0 to 3: the first one opens the story. Who waited at the
    /// end of the last one (`RunMap::BossPhase`) decides how the story ends. 0 when nothing is
    /// told.
    static int LevelIdFor(int level, int bossPhase);
    /// Loads the scene.
    static void StartLevel(int scriptId, std::string nextScene);

    static void Describe(engine::Type<LevelLauncher>& type);

private:
    void Start();
    void Update();
    void OnDestroy();
};

}  // namespace game
