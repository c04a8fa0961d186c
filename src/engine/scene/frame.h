#pragma once

namespace engine {

/// Updates and draws the game frame by frame.
class Frame {
public:
    /// Runs one frame: updates all objects and renders them. `seconds` is the time since the last
    /// frame, without the effect of `Time::timeScale`.
    static void Run(float seconds);

    /// Destroys the objects of all scenes and those kept by `DontDestroyOnLoad`, and calls their
    /// `OnDestroy`.
    static void DestroyWorld();

    /// Calls `DestroyWorld`, then destroys all global state (`ResetStates`). `Run` can be called
    /// again afterwards and starts with an empty world.
    static void Shutdown();
};

}  // namespace engine
