#pragma once

#include <array>

#include "engine/input/keyboard.h"
#include "stage/in_game_controller.h"

namespace game {

/// Returns the keys that a new player might press in the tutorial's battles: select a character,
/// use an action, move, confirm. They vary with `turn`, so that repeated calls complete every task
/// of the tutorial. On the loot screen, they close the help page, take two items and leave.
inline std::array<engine::Key, 4> GetNewcomersKeys(int turn) {
    using engine::Key;
    if (InGameController::HasInstance() && InGameController::Instance()->lootScreen.IsOpen()) {
        return {Key::Enter, Key::Q, Key::Q, Key::Backspace};
    }
    return {turn % 2 ? Key::Digit1 : Key::Digit2, Key::E, turn / 8 % 2 ? Key::D : Key::A,
            Key::Enter};
}

}  // namespace game
