#pragma once

#include <string>

namespace engine {

struct GameInfo {
    std::string title;
    /// Of the window: a sprite. May be empty.
    std::string icon = {};
    /// What is played when the command line names no scene.
    std::string firstScene;
    /// Comes once, before any scene: the screen and the devices are there, no object is.
    void (*start)() = nullptr;
};

/// The whole program: reads the command line, plays until the player quits and returns the exit
/// code, which is 0 only when no error was logged.
int RunPlayer(int argc, const char* const* argv, const GameInfo& game);

}  // namespace engine
