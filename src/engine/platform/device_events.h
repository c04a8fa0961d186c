#pragma once

#include <SDL.h>

#include <vector>

#include "engine/math/vector.h"

namespace engine {

/// What has happened since the last frame, up to the second press. That one waits for the next
/// frame: or else a slow one would show both as one moment, and nobody could tell their order.
std::vector<SDL_Event> TakeEvents();

/// Passes on to `Devices` what SDL tells of keyboard, mouse and gamepads.
class DeviceEvents {
public:
    DeviceEvents();
    DeviceEvents(const DeviceEvents&) = delete;
    DeviceEvents& operator=(const DeviceEvents&) = delete;
    ~DeviceEvents();

    /// What is printed on the keys. Needs the display; when the player changes his layout, an event
    /// tells it anew.
    static void ReadKeyLabels();

    /// Events of other kinds are left alone.
    void Handle(const SDL_Event& event, Vector2Int windowSize);

private:
    void Add(int deviceIndex);
    void Remove(SDL_JoystickID gamepad);
    void Use(SDL_JoystickID gamepad);
    bool IsUsed(SDL_JoystickID gamepad) const;
    void PlugUsed();

    /// It has slid away below the pointer: the next place of that is news, but no way that it went.
    bool hasWindowChanged_ = false;
    /// All that are plugged in. The game sees one, the last here: the one that was pressed last.
    std::vector<SDL_JoystickID> gamepads_;
};

}  // namespace engine
