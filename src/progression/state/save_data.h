#pragma once

#include "progression/state/save_records.h"

namespace game {

/// The document that holds all games of the player, as it was read or last written. There is always
/// one: at first it is empty.
class SaveData {
public:
    static SaveDocument& Current();

    /// The slot in which the player is.
    static int CurrentSlot();
    /// Any other than those that there are is the nearest one.
    static void SetCurrentSlot(int slot);

    static bool HasAnyUsedSlot();
};

}  // namespace game
