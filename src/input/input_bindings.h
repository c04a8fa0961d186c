#pragma once

#include <array>
#include <span>
#include <string_view>
#include <vector>

#include "input/binding_record.h"
#include "input/input_action.h"

namespace game {

/// By action.
using BindingTable = std::array<BindingRecord, InputAction::count>;
using ActionCodes = std::array<int, InputAction::count>;

/// Actions that are read at the same time: no two of them may have the same code.
using ActionGroup = std::vector<int>;

/// The bindings that the game comes with, and the rules by which players may change them:
/// they change `key1` and `pad1`, and all else stays as it is.
class InputBindings {
public:
    static const BindingTable& GetDefaultBindings();
    static const BindingRecord& GetDefaultBinding(int action) {
        return GetDefaultBindings()[action];
    }

    static ActionCodes GetKey1Codes(const BindingTable& records);
    static ActionCodes GetPad1Codes(const BindingTable& records);
    static void SetKey1Codes(BindingTable& records, const ActionCodes& codes);
    static void SetPad1Codes(BindingTable& records, const ActionCodes& codes);

    /// The player may have this key or button for an action: it reaches the game, and nothing needs
    /// it that can't be rebound.
    static bool IsCodeFree(const BindingTable& records, int code);
    static bool IsKeyFree(const BindingTable& records, int code);
    static bool IsPadFree(const BindingTable& records, int code);

    /// Two actions of one screen have the same key, or the same button.
    static bool HasKeyConflict(const ActionCodes& keys);
    static bool HasPadConflict(const ActionCodes& pads);
    /// Gives the action a new key or button. Where another action of the same screen has that
    /// already, the two swap.
    static ActionCodes RebindKey(const ActionCodes& keys, int action, int newKey);
    static ActionCodes RebindPad(const ActionCodes& pads, int action, int newButton);

    static bool HasKeyConflict(const BindingTable& records) {
        return HasKeyConflict(GetKey1Codes(records));
    }
    static bool HasPadConflict(const BindingTable& records) {
        return HasPadConflict(GetPad1Codes(records));
    }
    static ActionCodes RebindKey(const BindingTable& records, int action, int newKey) {
        return RebindKey(GetKey1Codes(records), action, newKey);
    }
    static ActionCodes RebindPad(const BindingTable& records, int action, int newButton) {
        return RebindPad(GetPad1Codes(records), action, newButton);
    }

    // These rules for any groups.

    static bool HasConflict(const ActionCodes& codes, std::span<const ActionGroup> groups);
    static bool GroupHasConflict(const ActionCodes& codes, const ActionGroup& group);
    static ActionCodes Rebind(const ActionCodes& codes, std::span<const ActionGroup> groups,
                              int action, int newCode);

    /// What the player presses in this frame, of all that can be bound; 0 for nothing.
    static int CapturePressedKey();
    static int CapturePressedPad();

    /// The player can rebind the action.
    static bool HasActionTextId(int action) { return EnumAttributes::GetTextId(action) != -1; }
    /// -1 when no action has this text id.
    static int ActionFromTextId(int textId);
    /// In English.
    static std::string_view GetActionDisplayName(int action);
};

}  // namespace game
