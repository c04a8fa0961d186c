#pragma once

#include "engine/object/behaviour.h"
#include "engine/object/coroutine.h"

namespace game {

/// Brings up what has to be there before the first menu, as soon as the platform has settled (see
/// `PlatformServiceHost`): the player's settings hold, his saves can be read and written, and the
/// game that he played last is loaded.
///
/// Another one later leaves the game alone that is played, and has the settings hold anew.
class AppSetup : public engine::Behaviour {
public:
    /// All that is there.
    static bool IsDone();

    /// Loads what lives as long as the game, unless it is there. It comes before any other scene.
    static void EnsureSystemScene();

    static void Describe(engine::Type<AppSetup>& type);

private:
    engine::Coroutine Start();
};

}  // namespace game
