#pragma once

#include <array>

namespace game {

/// Asset keys of the particle effects that are chosen in the code. The keys of all other effects
/// come from data files.
struct CommonEffects {
    static constexpr const char* Healing = "healing";
    /// Played when an enemy's attack hits an immune character.
    static constexpr const char* KeptOff = "kept_off";
    static constexpr const char* LanternFilled = "lantern_filled";
    static constexpr const char* LanternDimmed = "lantern_dimmed";

    static constexpr std::array all{Healing, KeptOff, LanternFilled, LanternDimmed};
};

}  // namespace game
