#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/math/vector.h"

namespace game {

class BattleTarget;
struct EncounterRow;

/// Which enemies stand where in a battle, how strong they are, and what they leave behind.
class Encounter {
public:
    struct Slot {
        int unitId = 0;
        /// 1 to 9, row by row from the front.
        int slot = 0;

        engine::Vector2Int GetCell() const;
        engine::Vector2Int GetBoardCell() const;
    };

    /// Null when there is no such row.
    static std::shared_ptr<Encounter> Create(int encounterId);
    /// One of the target's encounters: the one with this index, else any of them.
    static std::shared_ptr<Encounter> CreateFromTarget(std::shared_ptr<const BattleTarget> target,
                                                       std::optional<int> index);
    /// A wave that is called in the middle of a battle, as strong as that row of targets says.
    static std::shared_ptr<Encounter> CreateWithLevelRow(int encounterId, int levelRowId);

    struct Rewards {
        /// Those that found a place in the loot.
        std::vector<int> itemIds;
        int money = 0;
    };
    /// Once a won battle: money goes into the run's inventory, all else into the loot, which is
    /// emptied first.
    Rewards RollRewards() const;

    /// For logs.
    std::string Describe() const;

    const EncounterRow* Definition = nullptr;
    std::vector<Slot> Slots;
    int Level = 1;
    float Factor = 1.0f;
    /// Null for a wave that was called.
    std::shared_ptr<const BattleTarget> Source;
};

}  // namespace game
