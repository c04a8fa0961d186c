#pragma once

#include <array>

namespace game {

/// Keys of sounds and music that no table names.
struct CommonSounds {
    static constexpr const char* Rest = "heal";
    static constexpr const char* LanternLow = "lantern_low";
    static constexpr const char* DefeatMusic = "defeat";

    static constexpr std::array all{Rest, LanternLow, DefeatMusic};
};

}  // namespace game
