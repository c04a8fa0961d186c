#pragma once

#include <vector>

#include "services/options/option_value.h"

namespace game {

/// All settings as the screen of options counts them: on which page each stands, what it is called,
/// and what it can be.
///
/// A new one takes
/// - a field of `GameOptions`, one in `save_records.h`, and what `game_options.cpp` does with both,
/// - a category here, and its field in `option_value.cpp`,
/// - a line in `options_categories.cpp` with the text of its name; 100 further on is that of its
///   description.
struct OptionsCategories {
    enum Value : int {
        Language,
        ScreenShake,
        MasterVolume,
        MusicVolume,
        EffectsVolume,
        FrameRate,
        VSync,
        Resolution,
        WindowMode,
        Brightness,
        // On no page by now.
        PostProcessing,
        Glow,
        Fog,
        Blur,
        SmoothEdges,
        Shadows,
        Outlines,
        // A key, and a button of the gamepad, for each action that can have another one.
        FirstKey,
        FirstButton = FirstKey + 35,
    };
    static constexpr int count = FirstButton + 14;

    enum Page { General, Sound, Display, Keyboard, Gamepad, pageCount };

    /// What can't be changed on this machine isn't there.
    static std::vector<int> CategoriesOfPage(int page);

    static int CategoryTextId(int category);
    static int DescriptionTextId(int category);

    /// From 0 to `highestLevel`.
    static bool IsRangeCategory(int category);
    static constexpr int highestLevel = 10;
    /// What can be stepped through; nothing for ranges, keys and buttons.
    static std::vector<OptionValue> ChoicesFor(int category);

    static bool IsKeyboardBinding(int category) {
        return FirstKey <= category && category < FirstButton;
    }
    static bool IsPadBinding(int category) { return FirstButton <= category && category < count; }
    /// The action that gets this key or button; -1 for all other settings.
    static int CategoryToActionIndex(int category);
};

}  // namespace game
