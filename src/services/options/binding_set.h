#pragma once

#include <vector>

#include "input/input_bindings.h"

namespace game {

struct SavedBinding;

/// What came of the wish for another key.
struct BindingAssignResult {
    /// False for a key that the player can't have: something needs it for good.
    bool allowed = false;
    bool assigned = false;
    /// The other actions that have another key now.
    std::vector<int> changed;
};

/// The keys, or the buttons of the gamepad, that the player wants for the actions. Whatever he
/// wishes, those of the menus can be told apart.
class BindingSet {
public:
    enum class Device { Keyboard, Gamepad };

    /// Those that the game comes with.
    explicit BindingSet(Device device);

    /// 0 for none.
    int GetCode(int action) const { return codes_[action]; }
    /// An action of the same screen that has the code gets the old one.
    BindingAssignResult TryAssign(int action, int code);

    void FromHeader(const std::vector<SavedBinding>& saved);
    std::vector<SavedBinding> ToHeader() const;

    /// From now on they hold.
    void Apply() const;

    bool operator==(const BindingSet&) const = default;

private:
    bool IsAllowed(int action, int code) const;
    /// No two actions of a screen have the same.
    bool IsClear(const ActionCodes& codes) const;

    Device device_;
    ActionCodes codes_;
};

}  // namespace game
