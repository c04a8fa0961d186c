#pragma once

namespace game {

/// What the player can tell the game to do. Handlers ask for actions, never for keys or buttons.
struct InputAction {
    // clang-format off
    enum Value : int {
        Confirm, Cancel, MenuLeft, MenuRight, MenuUp, MenuDown,
        BoardLeft, BoardRight, BoardUp, BoardDown,
        Pause, Inventory,
        SelectSlot0, SelectSlot1, SelectSlot2, SelectSlot3,
        // Whoever of the party stands on this cell.
        SelectCell1, SelectCell4, SelectCell7, SelectCell2, SelectCell5, SelectCell8,
        SelectCell3, SelectCell6, SelectCell9,
        // Of the selected character.
        ActionButton0, ActionButton1,
        BattleItem, GaugeRefill,
        // These name the mouse button or the stick whose gestures count.
        GaugeRefillGesture, BoardGesture, ActionGesture, PartyStick,
        GridTransfer, GridPick, GridAlternative,
        PreviousPage, NextPage, ExtraCommand,
        ToggleUi,
        CursorLeft, CursorRight, CursorUp, CursorDown,
    };
    // clang-format on
    static constexpr int count = CursorDown + 1;
};

/// What belongs to the members of an enumeration.
struct EnumAttributes {
    /// The name of an action as the player reads it, and what saves store in its place: it stays
    /// the same for ever. -1 for actions that can't be rebound.
    static int GetTextId(int action);
};

}  // namespace game
