#pragma once

namespace game {

/// What has to be there before the first menu: the player's settings hold, his saves can be read
/// and written, and the game that he played last is loaded. The platform must have settled (see
/// `PlatformServiceHost`). Called again, it leaves the game alone that is played, and has the
/// settings hold anew.
void StartServices();

}  // namespace game
