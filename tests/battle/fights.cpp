// Fights against what the tables hold, with a careless, a fair and a good player, and prints how it
// went: for tuning rows.
//
//     build/release/tests/battle/fights [COUNT [AHEAD [ENCOUNTER...]]]
//
// Enemies are as strong as at the first place where they wait, and the party is so many levels
// ahead: usually one, with better weapons two.

#include <cstdio>

#include "battle/battle_statistics.h"
#include "battle/content_battle.h"
#include "battle/party/player_character.h"
#include "battle/party/player_roster.h"
#include "battle/scripted_player.h"
#include "data/data_tables.h"
#include "data/rows/battle.h"
#include "data/rows/run_map.h"
#include "engine/math/random.h"

namespace game {
namespace {

/// Of several fights together.
struct Record {
    int won = 0;
    float seconds = 0.0f;
    /// The share of the party's hit points.
    float lost = 0.0f;
    int downs = 0;

    void Add(const Record& other) {
        won += other.won;
        seconds += other.seconds;
        lost += other.lost;
        downs += other.downs;
    }
};

/// Where they wait first; they may be among the stronger ones there.
ContentBattle::Terms FindTerms(int encounterId) {
    auto contains = [encounterId](auto& ids) {
        return std::find(ids.begin(), ids.end(), encounterId) != ids.end();
    };
    for (auto& place : DataTables::GetAllMapTargets()) {
        if (contains(place.encounterIds)) return {place.level, place.factor};
        if (contains(place.alternativeEncounterIds)) return {place.level, place.alternativeFactor};
    }
    return {};
}

Record Fight(ContentBattle& world, int ahead, int encounterId, const Skill& skill, int seed) {
    engine::Random::InitState(seed);
    auto terms = FindTerms(encounterId);
    terms.partyLevel += ahead;
    world.Begin(encounterId, terms);
    ScriptedPlayer player(world.battle, skill, seed);
    Record record;
    record.won = world.Fight(&player) == Battle::Result::Won;
    record.seconds = BattleStatistics::Time();
    float hp = 0.0f;
    float maxHp = 0.0f;
    for (auto& member : PlayerRoster::Instance()->GetAllPlayers(true)) {
        hp += member->Hp;
        maxHp += static_cast<float>(member->GetMaxHp());
        record.downs += member->IsDead();
    }
    record.lost = 1.0f - hp / maxHp;
    return record;
}

void Print(const Record& record, int count) {
    const auto n = static_cast<float>(count);
    std::printf(" | %4.0f %5.1f %5.0f %5.2f", static_cast<float>(record.won) * 100.0f / n,
                record.seconds / n, record.lost * 100.0f / n, static_cast<float>(record.downs) / n);
}

int Run(int count, int ahead, std::vector<int> encounterIds) {
    ContentBattle world;
    if (encounterIds.empty()) {
        for (auto& row : DataTables::GetAllEncounters()) encounterIds.push_back(row.id);
    }
    std::printf("%9s", "");
    for (auto* skill : {"careless", "fair", "good"}) std::printf(" | %-22s", skill);
    std::printf("\n%9s", "encounter");
    for (int i = 0; i < 3; ++i) std::printf(" | won%%  time lost%% downs");
    std::printf("\n");

    std::array<Record, 3> total;
    for (int id : encounterIds) {
        std::printf("%9d", id);
        for (size_t i = 0; i < total.size(); ++i) {
            const auto& skill = *std::array{&carelessSkill, &fairSkill, &goodSkill}[i];
            Record record;
            for (int seed = 0; seed < count; ++seed)
                record.Add(Fight(world, ahead, id, skill, seed));
            total[i].Add(record);
            Print(record, count);
        }
        std::printf("\n");
        std::fflush(stdout);
    }
    std::printf("%9s", "all");
    for (auto& record : total) Print(record, count * static_cast<int>(encounterIds.size()));
    std::printf("\n");
    return 0;
}

}  // namespace
}  // namespace game

int main(int argc, char** argv) {
    std::vector<int> encounterIds;
    for (int i = 3; i < argc; ++i) encounterIds.push_back(std::atoi(argv[i]));
    return game::Run(argc > 1 ? std::atoi(argv[1]) : 10, argc > 2 ? std::atoi(argv[2]) : 1,
                     encounterIds);
}
