#pragma once

#include <vector>

#include "data/localized_text.h"

namespace game {

// Texts that the options show while the player binds an action to another key or gamepad button.

/// Asks the player to press a new key for the action. Also shows what he can press to keep the old
/// key, whose `DeviceCode` is `oldCode`.
LocalizedText ActionNameText(int action, int oldCode);
/// Like `ActionNameText`, but asks for a new button of the gamepad.
LocalizedText ActionNameAltText(int action, int oldCode);
/// Says that the player's new binding has also changed the keys or buttons of these other actions.
LocalizedText ActionListText(const std::vector<int>& actions);
/// Says that the pressed key or button can't be used for the action.
LocalizedText MarkerStrippedText();

}  // namespace game
