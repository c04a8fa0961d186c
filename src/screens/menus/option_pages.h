#pragma once

#include <vector>

#include "services/options/option_value.h"

namespace game {

/// Which settings stand on which page, what they are called, and what each can be. A new one takes
/// - a field of `GameOptions`, one in `save_records.h`, and what `game_options.cpp` does with both,
/// - an `OptionCategory`, and its field in `option_value.cpp`,
/// - a line in `option_pages.cpp` with the text of its name; 100 further on is that of its
///   description.
struct OptionPages {
    enum Page { General, Sound, Display, Keyboard, Gamepad, count };

    /// `OptionCategory` by `OptionCategory`. What can't be changed on this machine isn't there.
    static std::vector<int> ListCategories(int page);

    static int GetNameText(int category);
    static int GetDescriptionText(int category);

    /// From 0 to 10.
    static bool IsLevel(int category);
    static constexpr int highestLevel = 10;
    /// What can be stepped through; nothing for levels, keys and buttons.
    static std::vector<OptionValue> ListChoices(int category);
};

}  // namespace game
