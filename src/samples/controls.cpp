#include "samples/controls.h"

namespace game {

using engine::Input;
using engine::KeyCode;
using engine::Vector3;

bool IsShiftHeld() {
    return Input::GetKey(KeyCode::LeftShift) || Input::GetKey(KeyCode::RightShift);
}

Vector3 SumOfHeldKeys(std::span<const KeyWay> ways) {
    Vector3 sum;
    for (const KeyWay& way : ways) {
        if (Input::GetKey(way.key) || Input::GetKey(way.otherKey)) sum += way.way;
    }
    return sum;
}

}  // namespace game
