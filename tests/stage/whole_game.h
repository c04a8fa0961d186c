#pragma once

#include <string_view>

#include "stage/journey.h"

namespace game {

/// A game as somebody plays it from the title to the end of a way to play: the first steps, then
/// one stage after the other until it is won. In the hut he buys what he can pay.
class WholeGame : public Journey {
public:
    WholeGame(const Skill& skill, uint64_t seed, int framesPerSecond = 60);

    struct Run {
        int stageId = 0;
        Record record;
        // What the party has when it sets out.

        /// Of the weapons that it carries.
        float weaponLevel = 0.0f;
        int gold = 0;
        /// For upgrades.
        int spentEmbers = 0;
    };
    /// What he buys before, and the way to its end.
    Run PlayRun();
    /// The last stage is won.
    bool IsWon() const;

private:
    void TakeFirstSteps();
    void ReachHut();
    void VisitShops();
    void VisitUpgrades();
    /// Only what this question is about.
    void Trade(std::string_view question);
    void LeaveHut();
    static bool IsIn(std::string_view scene);
};

}  // namespace game
