#pragma once

#include "battle/battle.h"
#include "data/rows/run_map.h"
#include "test_world.h"

namespace game {

class ScriptedPlayer;

/// The party of a new game, against whom the content has it meet. Devices are there, and the first
/// steps are over.
class ContentBattle : public engine::TestWorld {
public:
    ContentBattle();

    /// The party is whole again and stands on its first cells, at this level; its enemies are at
    /// level 1 unless their factor says more.
    struct Terms {
        int partyLevel = 1;
        float factor = 1.0f;
        /// What armour has counted in the fights before still helps.
        bool isNextOfJourney = false;
    };
    void Begin(int encounterId, const Terms& terms);
    void Begin(int encounterId) { Begin(encounterId, {}); }

    /// One frame of the stage: what the player does, if he plays, the battle, and the way of time.
    Battle::Result Step(ScriptedPlayer* player);
    /// Until it ends, or for so many seconds.
    Battle::Result Fight(ScriptedPlayer* player, float seconds = 600.0f);

    Battle battle;

private:
    MapTargetRow place_;
};

}  // namespace game
