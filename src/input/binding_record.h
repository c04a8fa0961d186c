#pragma once

#include <string>

#include "input/button_state.h"

namespace game {

/// The keys and buttons that the player can use for one action, as numbers of `DeviceCode`; 0 is
/// none. Together they act like a single button: while one is held, pressing another one has no
/// effect.
struct BindingRecord {
    int key1 = 0;
    int key2 = 0;
    int mouse = 0;
    int pad1 = 0;
    int pad2 = 0;
    /// Key that must be held together with `key1`; 0 for none.
    int key1Modifier = 0;
    /// Key that must be held together with `key2`; 0 for none.
    int key2Modifier = 0;
    /// While this is set, `key2` counts as not pressed.
    bool key2Disabled = false;

    ButtonState GetState() const;
    bool IsPressed() const { return game::IsPressed(GetState()); }
    bool IsReleased() const { return game::IsReleased(GetState()); }
    bool IsHeld() const { return game::IsHeld(GetState()); }
    bool IsDown() const { return game::IsDown(GetState()); }
    bool IsUp() const { return game::IsUp(GetState()); }

    // These functions return the combined state of only some of the keys and buttons.

    ButtonState Key1State() const;
    ButtonState Key2State() const;
    ButtonState KeysState() const;
    ButtonState KeysAndMouseState() const;
    ButtonState KeysAndPadsState() const;
    ButtonState MouseState() const;
    ButtonState Pad1State() const;
    ButtonState Pad2State() const;
    ButtonState PadsState() const;

    // Each of these returns whether the player has dragged the mouse in this direction and has
    // released the button in this frame. The field `mouse` contains the code of that button.

    bool IsDragLeftDown() const;
    bool IsDragRightDown() const;
    bool IsDragUpDown() const;
    bool IsDragDownDown() const;

    // These return whether the input "stick pressed", or "stick pushed to the left" and so on, is
    // in `state`. `pad1` selects the stick: for `StickPressStateIs`, by a code such as
    // `LeftStickUp`; for the other functions, by the code for pressing it.

    bool StickPressStateIs(ButtonState state) const;
    bool StickLeftStateIs(ButtonState state) const;
    bool StickRightStateIs(ButtonState state) const;
    bool StickUpStateIs(ButtonState state) const;

    /// Returns the English names of all keys and buttons, such as "Shift+F/North".
    std::string GetDisplayText() const;
};

}  // namespace game
