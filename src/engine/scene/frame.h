#pragma once

namespace engine {

/// The engine's turn: everything that happens from one picture to the next.
class Frame {
public:
    /// Runs one frame that comes `seconds` after the last one.
    static void Run(float seconds);

    /// Destroys all scenes and kept objects, with their callbacks.
    static void DestroyWorld();

    /// Destroys the world, then everything behind the static names: the next frame is the first of
    /// a fresh one.
    static void Shutdown();
};

}  // namespace engine
