#include "battle/party/player_roster.h"

#include <set>

#include "battle/small_battle.h"
#include "engine/math/random.h"

namespace game {
namespace {

TEST(PlayerRoster, MovingCharacterSwapsCellsWithALivingAllyWhoStandsStill) {
    SmallBattle world(".../.../.a.|.../.../...");
    struct Case {
        const char* board;
        engine::Vector2Int way;
        const char* after;
    };
    const std::vector<Case> cases{
        {".../.../.a.|.1./.../...", {-1, 0}, ".../.../.a.|1../.../..."},
        {".../.../.a.|.1./.../...", {0, 1}, ".../.../.a.|.1./.../..."},
        {".../.../.a.|.../.../1..", {-1, 0}, ".../.../.a.|.../.../1.."},
        {".../.../.a.|.1./.2./...", {0, -1}, ".../.../.a.|.2./.1./..."},
        {".../.../.a.|.1./.6./...", {0, -1}, ".../.../.a.|.1./.6./..."},
    };
    for (auto& test : cases) {
        world.Place(test.board);
        world.Member(1)->Move(test.way);
        EXPECT_EQ(world.Draw(), test.after) << test.board;
    }

    // Characters don't swap cells with a character who is moving already.
    world.Place(".../.../.a.|13./2../...");
    world.Member(3)->Move({1, 0});
    world.Member(1)->Move({1, 0});
    world.Member(2)->Move({0, 1});
    EXPECT_EQ(world.Draw(), ".../.../.a.|213/.../...");
    world.Place(".../.../.a.|1.3/.../...");
    world.Member(3)->Move({-1, 0});
    world.Member(1)->Move({1, 0});
    EXPECT_EQ(world.Draw(), ".../.../.a.|13./.../...");
}

TEST(PlayerRoster, DeadCharacterMovesToTheBackRowAndPushesOthersAway) {
    SmallBattle world(".../.../.a.|.../.../...");
    struct Case {
        const char* board;
        std::set<std::string> after;
    };
    const std::vector<Case> cases{
        {".../.../.a.|.1./.../...", {".../.../.a.|.../.../.5."}},
        {".../.../.a.|.../.../.1.", {".../.../.a.|.../.../.5."}},
        // A living character in the back row is pushed one cell forwards, and pushes the next one.
        {".../.../.a.|.1./.../.2.", {".../.../.a.|.../.2./.5."}},
        {".../.../.a.|.1./.3./.2.", {".../.../.a.|.3./.2./.5."}},
        // A dead character in the back row is pushed to the left or right, away from other dead
        // ones.
        {".../.../.a.|.1./.../.6.", {".../.../.a.|.../.../65.", ".../.../.a.|.../.../.56"}},
        {".../.../.a.|.1./.../76.", {".../.../.a.|.../.../756"}},
        {".../.../.a.|1../.../6..", {".../.../.a.|.../.../56."}},
        {".../.../.a.|.1./.../364", {".../.../.a.|.../3../654", ".../.../.a.|.../..4/356"}},
    };
    engine::Random::InitState(1);
    for (auto& test : cases) {
        std::set<std::string> after;
        for (int i = 0; i < 20; ++i) {
            world.Place(test.board);
            world.Member(1)->TakeDamage(1000, DamageKind::Hit);
            after.insert(world.Draw());
        }
        EXPECT_EQ(after, test.after) << test.board;
    }
}

TEST(PlayerRoster, CharactersNeverShareACellAfterADeath) {
    SmallBattle world(".../.../.a.|.../.../...");
    // Try all positions of four characters, living or dead. Skip those in which only the last three
    // characters have changed places.
    for (int code = 0; code < 9 * 9 * 9 * 9; ++code) {
        const std::array<int, 4> places{code % 9, code / 9 % 9, code / 81 % 9, code / 729};
        if (std::set(places.begin(), places.end()).size() < 4) continue;
        if (places[1] > places[2] || places[2] > places[3]) continue;
        for (int fallen = 0; fallen < 16; fallen += 2) {
            std::string board = ".../.../.a.|.../.../...";
            for (int i = 0; i < 4; ++i) {
                board[12 + places[i] + places[i] / 3] = "15263748"[i * 2 + (fallen >> i & 1)];
            }
            world.Place(board);
            world.Member(1)->TakeDamage(1000, DamageKind::Hit);
            const std::string after = world.Draw();
            ASSERT_EQ(std::count_if(after.begin() + 12, after.end(), isdigit), 4)
                << board << " -> " << after;
        }
    }
}

TEST(PlayerRoster, EnemiesAdvanceWhenTheirFrontRowIsEmptyAndAllAreIdle) {
    SmallBattle world(".../.../.a.|.../.../...");
    const std::map<std::string, std::string> boards{
        {"b../.a./...|.1./.../...", ".../b../.a.|.1./.../..."},
        {"b../.../.a.|.1./.../...", "b../.../.a.|.1./.../..."},
        {".a./.../...|.1./.../...", ".../.a./...|.1./.../..."},
    };
    for (auto& [before, after] : boards) {
        world.Place(before);
        world.Fight(0.1f);
        EXPECT_EQ(world.Draw(), after);
    }
    // A boss that is the only enemy moves to the front row in one step.
    world.Place(".aa/.../...|.1./.../...", {{'a', SmallBattle::Boss}});
    world.Fight(0.1f);
    EXPECT_EQ(world.Draw(), ".../.../.aa|.1./.../...");

    world.Place("b../.a./...|.1./.../...");
    world.UnitAt('b')->StartCooldownGauge(1.0f);
    EXPECT_FALSE(world.UnitAt('a')->CanStartAction())
        << "units can't act while the front row is empty";
    world.Fight(0.9f);
    EXPECT_EQ(world.Draw(), "b../.a./...|.1./.../...");
    world.Fight(0.2f);
    EXPECT_EQ(world.Draw(), ".../b../.a.|.1./.../...");
}

TEST(PlayerRoster, ListsActiveAndLivingCharacters) {
    SmallBattle world(".../.../.a.|3../.6./..1");
    const auto idsOf = [](const std::vector<PlayerRoster::Character>& players) {
        std::vector<int> ids;
        for (auto& player : players) ids.push_back(player->Id);
        return ids;
    };
    const auto& roster = *PlayerRoster::Instance();
    EXPECT_EQ(idsOf(roster.GetAllSorted()), (std::vector{1, 2, 3}));
    EXPECT_EQ(idsOf(roster.GetLivingSorted()), (std::vector{1, 3}));
    EXPECT_EQ(roster.CountActive(), 3);
    EXPECT_EQ(roster.CountAlive(), 2);
}

}  // namespace
}  // namespace game
