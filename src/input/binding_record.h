#pragma once

#include <string>

#include "input/button_state.h"

namespace game {

/// What the player can press for one action: numbers of `DeviceCode`, 0 for none. Several at once
/// are one: a second key changes nothing while the first is held.
struct BindingRecord {
    int key1 = 0;
    int key2 = 0;
    int mouse = 0;
    int pad1 = 0;
    int pad2 = 0;
    /// Keys that must be down together with the first and the second one.
    int key1Modifier = 0;
    int key2Modifier = 0;
    /// The second key does nothing for now.
    bool key2Disabled = false;

    ButtonState GetState() const;
    bool IsPressed() const { return game::IsPressed(GetState()); }
    bool IsReleased() const { return game::IsReleased(GetState()); }
    bool IsHeld() const { return game::IsHeld(GetState()); }
    bool IsDown() const { return game::IsDown(GetState()); }
    bool IsUp() const { return game::IsUp(GetState()); }

    // Parts of it.

    ButtonState Key1State() const;
    ButtonState Key2State() const;
    ButtonState KeysState() const;
    ButtonState KeysAndMouseState() const;
    ButtonState KeysAndPadsState() const;
    ButtonState MouseState() const;
    ButtonState Pad1State() const;
    ButtonState Pad2State() const;
    ButtonState PadsState() const;

    // Gestures with the mouse button.

    bool IsDragLeftDown() const;
    bool IsDragRightDown() const;
    bool IsDragUpDown() const;
    bool IsDragDownDown() const;

    // The stick that `pad1` names by its press; for the first of these, by one of its directions.

    bool StickPressStateIs(ButtonState state) const;
    bool StickLeftStateIs(ButtonState state) const;
    bool StickRightStateIs(ButtonState state) const;
    bool StickUpStateIs(ButtonState state) const;

    /// In English, such as "Shift+F/North".
    std::string GetDisplayText() const;
};

}  // namespace game
