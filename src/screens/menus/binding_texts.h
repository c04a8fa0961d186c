#pragma once

#include <vector>

#include "data/localized_text.h"

namespace game {

// Texts that the options show while the player binds an action to another key or gamepad button.

/// Asks the player to press a new key for the action. Also names the key or button with which he
/// keeps the current one. `oldCode` is the `DeviceCode` of the current key.
LocalizedText ActionNameText(int action, int oldCode);
/// Like `ActionNameText`, but asks for a new button of the gamepad.
LocalizedText ActionNameAltText(int action, int oldCode);
/// Lists other actions whose keys or buttons have changed because of the new binding.
LocalizedText ActionListText(const std::vector<int>& actions);
/// Says that the pressed key or button can't be used for the action.
LocalizedText MarkerStrippedText();

}  // namespace game
