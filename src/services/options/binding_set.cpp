#include "services/options/binding_set.h"

#include "input/device_code.h"
#include "input/input_actions.h"
#include "progression/state/save_records.h"

namespace game {

BindingSet::BindingSet(Device device)
    : device_(device),
      codes_(device == Device::Keyboard
                 ? InputBindings::GetKey1Codes(InputBindings::GetDefaultBindings())
                 : InputBindings::GetPad1Codes(InputBindings::GetDefaultBindings())) {}

bool BindingSet::IsAllowed(int action, int code) const {
    const bool isOfDevice =
        device_ == Device::Keyboard ? DeviceCode::IsKeyboard(code) : DeviceCode::IsPad(code);
    // Some actions have no gamepad button to replace: a stick selects the characters instead.
    return isOfDevice && codes_[action] && InputBindings::HasActionTextId(action) &&
           DeviceCode::HasPersistentId(code) &&
           InputBindings::IsCodeFree(InputBindings::GetDefaultBindings(), code);
}

bool BindingSet::IsClear(const ActionCodes& codes) const {
    return device_ == Device::Keyboard ? !InputBindings::HasKeyConflict(codes)
                                       : !InputBindings::HasPadConflict(codes);
}

BindingAssignResult BindingSet::TryAssign(int action, int code) {
    BindingAssignResult result;
    result.allowed = IsAllowed(action, code);
    if (!result.allowed) return result;
    const ActionCodes before = codes_;
    const ActionCodes after = device_ == Device::Keyboard
                                  ? InputBindings::RebindKey(before, action, code)
                                  : InputBindings::RebindPad(before, action, code);
    result.assigned = IsClear(after);
    if (!result.assigned) return result;
    codes_ = after;
    for (int other = 0; other < InputAction::count; ++other) {
        if (other != action && before[other] != after[other]) result.changed.push_back(other);
    }
    return result;
}

void BindingSet::FromHeader(const std::vector<SavedBinding>& saved) {
    const BindingSet defaults(device_);
    *this = defaults;
    for (const SavedBinding& binding : saved) {
        const int action = InputBindings::ActionFromTextId(binding.actionId);
        const int code = DeviceCode::FromPersistentId(binding.codeId);
        if (action != -1 && IsAllowed(action, code)) codes_[action] = code;
    }
    if (!IsClear(codes_)) *this = defaults;
}

std::vector<SavedBinding> BindingSet::ToHeader() const {
    std::vector<SavedBinding> saved;
    for (int action = 0; action < InputAction::count; ++action) {
        if (!IsAllowed(action, codes_[action])) continue;
        saved.push_back(
            {EnumAttributes::GetTextId(action), DeviceCode::GetPersistentId(codes_[action])});
    }
    return saved;
}

void BindingSet::Apply() const {
    BindingTable& bindings = InputActions::get_CurrentBindings();
    device_ == Device::Keyboard ? InputBindings::SetKey1Codes(bindings, codes_)
                                : InputBindings::SetPad1Codes(bindings, codes_);
}

}  // namespace game
