#include "battle/battle_statistics.h"

#include <numeric>

#include "engine/base/state.h"

namespace game {

namespace {

struct Hits {
    float Sum() const { return static_cast<float>(std::accumulate(all.begin(), all.end(), 0)); }
    float Average() const { return all.empty() ? 0.0f : Sum() / static_cast<float>(all.size()); }
    float Last() const { return all.empty() ? 0.0f : static_cast<float>(all.back()); }
    float PerSecond(float time) const { return time > 0.0f ? Sum() / time : 0.0f; }

    std::vector<int> all;
};

struct Record {
    Hits dealt;
    Hits taken;
    float time = 0.0f;
    bool isRecording = false;
};

Record& Get() { return engine::State<Record>(); }

}  // namespace

void BattleStatistics::Reset() {
    Get() = {};
    Get().isRecording = true;
}

void BattleStatistics::Stop() { Get().isRecording = false; }

void BattleStatistics::Tick(float seconds) {
    if (Get().isRecording) Get().time += seconds;
}

void BattleStatistics::AddDamageDealt(int amount) { Get().dealt.all.push_back(amount); }
void BattleStatistics::AddDamageTaken(int amount) { Get().taken.all.push_back(amount); }

float BattleStatistics::AverageDealt() { return Get().dealt.Average(); }
float BattleStatistics::AverageTaken() { return Get().taken.Average(); }
float BattleStatistics::LastDealt() { return Get().dealt.Last(); }
float BattleStatistics::LastTaken() { return Get().taken.Last(); }
float BattleStatistics::DealtPerSecond() { return Get().dealt.PerSecond(Get().time); }
float BattleStatistics::TakenPerSecond() { return Get().taken.PerSecond(Get().time); }

const std::vector<int>& BattleStatistics::Dealt() { return Get().dealt.all; }
const std::vector<int>& BattleStatistics::Taken() { return Get().taken.all; }
float BattleStatistics::Time() { return Get().time; }

}  // namespace game
