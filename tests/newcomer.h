#pragma once

#include <array>

#include "engine/input/keyboard.h"
#include "stage/in_game_controller.h"

namespace game {

/// What somebody tries in his first fights, one turn after the other: another character, an action,
/// a step, yes. Without a thought he so does all that the first steps ask of him. What he has won
/// he takes along, once he has read how.
inline std::array<engine::Key, 4> GetNewcomersKeys(int turn) {
    using engine::Key;
    if (InGameController::HasInstance() && InGameController::Instance()->lootScreen.IsOpen()) {
        return {Key::Enter, Key::Q, Key::Q, Key::Backspace};
    }
    return {turn % 2 ? Key::Digit1 : Key::Digit2, Key::E, turn / 8 % 2 ? Key::D : Key::A,
            Key::Enter};
}

}  // namespace game
