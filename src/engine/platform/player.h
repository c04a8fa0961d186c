#pragma once

#include <string>

namespace engine {

/// The properties of a game that `RunPlayer` needs.
struct GameInfo {
    std::string title;
    /// The asset path of a sprite for the window's icon; empty for none.
    std::string icon = {};
    /// Name of the scene to load if the command line doesn't specify one; empty to start without a
    /// scene.
    std::string firstScene;
    /// A function that is called once, when screen and devices are ready, but before the first
    /// scene is loaded. Null for none.
    void (*start)() = nullptr;
};

/// Runs the whole program: reads the command line, and runs the game until it quits. Returns the
/// exit code: 0 if no error was logged, otherwise 1.
int RunPlayer(int argc, const char* const* argv, const GameInfo& game);

}  // namespace engine
