#pragma once

#include <string_view>
#include <vector>

#include "stage/journey.h"

namespace game {

/// A game as somebody plays it from the title to the end of a way to play: the first steps, then
/// one stage after the other until it is won. In the hut he makes and buys what he can, and wears
/// what its numbers say is better.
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
        /// New things, by their ids.
        std::vector<int> made;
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
    /// Only what this question is about, or what he has none of.
    void Trade(std::string_view question);
    static void Dress();
    void LeaveHut();
    static bool IsIn(std::string_view scene);
};

}  // namespace game
