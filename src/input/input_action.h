#pragma once

namespace game {

/// The actions that the player can trigger. `InputBindings` binds them to keys and buttons.
struct InputAction {
    // clang-format off
    enum Value : int {
        Confirm, Cancel, MenuLeft, MenuRight, MenuUp, MenuDown,
        BoardLeft, BoardRight, BoardUp, BoardDown,
        Pause, Inventory,
        SelectSlot0, SelectSlot1, SelectSlot2, SelectSlot3,
        // Each selects the character on one cell of the party's side of the board.
        SelectCell1, SelectCell4, SelectCell7, SelectCell2, SelectCell5, SelectCell8,
        SelectCell3, SelectCell6, SelectCell9,
        // Use one of a character's two battle actions.
        ActionButton0, ActionButton1,
        BattleItem, GaugeRefill,
        // These four aren't actions that the player triggers. Their bindings only store which mouse
        // button or stick makes a gesture.
        GaugeRefillGesture, BoardGesture, ActionGesture, PartyStick,
        GridTransfer, GridPick, GridAlternative,
        PreviousPage, NextPage, ExtraCommand,
        ToggleUi,
        CursorLeft, CursorRight, CursorUp, CursorDown,
    };
    // clang-format on
    static constexpr int count = CursorDown + 1;
};

/// Data about the actions of `InputAction`.
struct EnumAttributes {
    /// Returns the text id of the action's name, or -1 if the action can't be rebound. Save files
    /// store this id instead of the action, so it never changes.
    static int GetTextId(int action);
};

}  // namespace game
