#pragma once

#include <vector>

#include "data/localized_text.h"

namespace game {

// What the options say while the player gives an action another key or button.

/// Asks for a new key, and for a new button of the gamepad, and tells what changes nothing: the old
/// one, or what cancels on the device that the player has in hand, if that is another.
LocalizedText ActionNameText(int action, int oldCode);
LocalizedText ActionNameAltText(int action, int oldCode);
/// Tells that the keys of these have changed, too.
LocalizedText ActionListText(const std::vector<int>& actions);
/// Tells that a key or button can't be had.
LocalizedText MarkerStrippedText();

}  // namespace game
