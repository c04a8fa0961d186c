#pragma once

#include <optional>
#include <string>

#include "engine/math/vector.h"
#include "engine/platform/device_events.h"

namespace engine {

/// The game's window with its OpenGL 3.3 context. There is one in a process.
class Window {
public:
    /// Off screen, nobody sees it and no device is heard; the context is the same.
    enum class Place { OnScreen, OffScreen };

    /// An `Error` when there is no display or no OpenGL.
    Window(const std::string& title, Vector2Int size, Place place);
    Window(const Window&) = delete;
    Window& operator=(const Window&) = delete;
    ~Window();

    /// Takes in what has happened since the last call. Closing the window quits the game.
    void HandleEvents();

    /// Puts on the screen what has been drawn.
    void Present();

private:
    std::optional<DeviceEvents> devices_;
    SDL_Window* window_;
    SDL_GLContext context_;
};

}  // namespace engine
