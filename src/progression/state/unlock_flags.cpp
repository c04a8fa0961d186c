#include "progression/state/unlock_flags.h"

#include <algorithm>
#include <cmath>

#include "config/balance_config.h"
#include "core/core_utilities.h"
#include "data/game_constants.h"
#include "data/rows/kinds.h"
#include "progression/items/obtain_statistics.h"
#include "progression/state/save_data.h"

namespace game {

namespace {

constexpr int maxCount = 999'999'999;

int ClampCount(int count) { return std::clamp(count, 0, maxCount); }

void Step(int& count, bool down) { count = ClampCount(count + (down ? -1 : 1)); }

}  // namespace

void UnlockCounter::StepStart(bool down) { Step(StartCount, down); }
void UnlockCounter::StepMenuExit(bool down) { Step(MenuExitCount, down); }
void UnlockCounter::StepClear(bool down) {
    Step(ClearCount, down);
    const int lastFireByLowLight =
        GameConstants::GetUnlockId(StageNumber::LastFire, PlayMode::LowLight);
    if (StageId == lastFireByLowLight) SaveData::Current().header.finalUnlockSeen = true;
}
void UnlockCounter::StepDefeat(bool down) { Step(DefeatCount, down); }

UnlockCounter& UnlockFlags::GetCounter(int stageId) {
    auto& counter = counters_[stageId];
    counter.StageId = stageId;
    return counter;
}

void UnlockFlags::AddStart(int stageId) {
    GetCounter(stageId).StepStart();
    ObtainStatistics::RecordUnlockRaise();
}
void UnlockFlags::AddMenuExit(int stageId) { GetCounter(stageId).StepMenuExit(); }
void UnlockFlags::AddClear(int stageId) { GetCounter(stageId).StepClear(); }
void UnlockFlags::AddDefeat(int stageId) { GetCounter(stageId).StepDefeat(); }

bool UnlockFlags::IsCleared(int stageId) const {
    auto counter = counters_.find(stageId);
    return counter != counters_.end() && counter->second.IsUnlocked();
}

bool UnlockFlags::CanUnlock(int stageId) const {
    using enum StageNumber::Number;
    for (int playMode : {PlayMode::ByLantern, PlayMode::LowLight, PlayMode::UnderNoMoon}) {
        auto id = [playMode](int number) { return GameConstants::GetUnlockId(number, playMode); };
        if (stageId == id(FirstSteps) || stageId == id(OldRoad)) return true;
        if (stageId == id(DrownedWood)) return IsCleared(id(OldRoad));
        if (stageId == id(LastFire)) return IsCleared(id(OldRoad)) && IsCleared(id(DrownedWood));
    }
    return false;
}

bool UnlockFlags::CanUnlockStep(int number, int playMode) const {
    return CanUnlock(GameConstants::GetUnlockId(number, playMode));
}

int UnlockFlags::GetUnlockTier(int playMode) const {
    for (int number = StageNumber::LastFire; number > StageNumber::FirstSteps; --number) {
        if (CanUnlockStep(number, playMode)) return number;
    }
    return -1;
}

void UnlockFlags::set_PlayTime(double seconds) {
    playTime_ = std::isfinite(seconds) ? std::clamp(seconds, 0.0, BalanceConfig::PlayTimeCap) : 0.0;
}

int UnlockFlags::GetHours() const { return CoreUtilities::HoursOf(playTime_); }
int UnlockFlags::GetMinuteOfHour() const { return CoreUtilities::MinutesOf(playTime_); }
int64_t UnlockFlags::GetTotalMinutes() const { return CoreUtilities::TotalMinutesOf(playTime_); }

void UnlockFlags::LoadFrom(const UnlockSnapshot& snapshot) {
    Reset();
    set_PlayTime(snapshot.playTime);
    for (auto& counter : snapshot.counters) {
        counters_[counter.id] = {counter.id, ClampCount(counter.startCount),
                                 ClampCount(counter.menuExitCount), ClampCount(counter.clearCount),
                                 ClampCount(counter.defeatCount)};
    }
}

UnlockSnapshot UnlockFlags::Capture() const {
    UnlockSnapshot snapshot{playTime_, {}};
    for (auto& [id, counter] : counters_) {
        snapshot.counters.push_back({id, counter.StartCount, counter.MenuExitCount,
                                     counter.ClearCount, counter.DefeatCount});
    }
    return snapshot;
}

}  // namespace game
