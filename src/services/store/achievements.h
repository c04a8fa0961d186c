#pragma once

#include <string>
#include <string_view>

namespace game {

/// What a player can achieve. Stores keep the numbers.
enum class AchievementId : int {
    FirstSteps = 1,
    OldRoad = 2,
    CameHome = 3,
    Improved = 4,
    DrownedWood = 5,
    Perfected = 6,
    FullRack = 7,
    LastFire = 8,
    BigHit = 9,
    // How the last fire was won, by lantern, by low light, and under no moon: with the light kept
    // whole, or after a spark was left on the way.
    WholeByLantern = 10,
    SharedByLantern = 11,
    WholeByLowLight = 12,
    SharedByLowLight = 13,
    WholeUnderNoMoon = 14,
    SharedUnderNoMoon = 15,
    /// All of the above.
    Everything = 16,
};

class Achievements {
public:
    static constexpr int count = 16;

    /// What stores call it; empty for a number that is none.
    static std::string_view GetApiName(AchievementId id);
    /// What it takes, in English.
    static std::string GetDescription(AchievementId id);
};

}  // namespace game
