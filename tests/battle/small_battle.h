#pragma once

#include <map>

#include "battle/battle.h"
#include "battle/enemies/unit_base.h"
#include "battle/enemies/unit_manager.h"
#include "battle/party/player_character.h"
#include "battle/party/player_roster.h"
#include "progression/small_party.h"

namespace game {

/// A battle on a drawn board, from the enemies' back row to that of the party:
///
///     ".../aa./..b|1.2/.6./..3"
///
/// Letters are units; one that covers two cells has two of them. Digits are the party: 1 to 4, and
/// 5 to 8 for the same four when they are down. Whoever isn't drawn doesn't take part.
///
/// Everybody has 150 hit points and a power of 100, but the party's magic is at 80. Blows at the
/// party lose 50, those at units nothing. Units do nothing by themselves.
class SmallBattle : public SmallParty {
public:
    enum Unit { Plain = 1, Wide = 2, Guardian = 30, Champion = 40, Boss = 50 };

    explicit SmallBattle(
        std::string_view board,
        const std::function<void(TestTables&)>& addRows = [](TestTables&) {});

    /// In place of all who are there. Letters stand for plain units unless it is said here.
    void Place(std::string_view board, const std::map<char, int>& unitIds = {});
    /// The board as it is now; "#" where two stand on one cell.
    std::string Draw() const;
    /// The same board with "*" on these cells, and dots elsewhere.
    static std::string DrawCells(const std::vector<engine::Vector2Int>& cells);

    engine::Ref<PlayerCharacter> Member(int id) const {
        return PlayerRoster::Instance()->GetById(id, false);
    }
    const engine::Ref<UnitBase>& UnitAt(char letter) const { return units_.at(letter); }

    /// As he is drawn.
    char SignOf(const TargetRef& target) const;

    /// Who lacks hit points, and how many: "2:50 a:100".
    std::string DrawLosses() const;

    /// Has him do this action of the tables at once, whatever its times.
    std::shared_ptr<BattleAction> Act(const engine::Ref<ActionOwner>& owner, int actionId);

    /// So much of the battle, in frames that add up without a rest.
    void Fight(float seconds);

    Battle battle;

private:
    std::map<char, engine::Ref<UnitBase>> units_;
};

}  // namespace game
