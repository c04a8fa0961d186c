#pragma once

#include <string>
#include <vector>

namespace game {

/// The secrets that may open the player's saves, of 32 bytes each. The first one is for the next
/// save.
///
/// Whoever publishes the game can set one for all players: any long text, in the environment's
/// variable `SAVE_SECRET` or in the file `save_secret` beside the program. Else each player gets
/// one of his own, in two files of the data folder. None is given that isn't safely kept: without
/// it the saves are lost. Those that this game has `known` before come last. They are written anew
/// where the files are gone, and do alone while none can be read.
std::vector<std::string> FindSaveSecrets(const std::vector<std::string>& known = {});

}  // namespace game
