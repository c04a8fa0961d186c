#pragma once

#include <cstdint>

#include "engine/base/ordered_map.h"

namespace game {

struct UnlockSnapshot;

/// What happened to a stage. Each count stays between 0 and 999999999.
struct UnlockCounter {
    int StageId = 0;
    int StartCount = 0;
    int MenuExitCount = 0;
    int ClearCount = 0;
    int DefeatCount = 0;

    // Once more, or once less.

    void StepStart(bool down = false);
    void StepMenuExit(bool down = false);
    void StepClear(bool down = false);
    void StepDefeat(bool down = false);

    void ResetStart() { StartCount = 0; }
    void ResetMenuExit() { MenuExitCount = 0; }
    void ResetClear() { ClearCount = 0; }
    void ResetDefeat() { DefeatCount = 0; }

    /// Its stage has been won.
    bool IsUnlocked() const { return ClearCount > 0; }
};

/// Counts journeys: how often each stage was begun, won and lost, and so which stages are open. It
/// also knows how long a game has been played.
/// Stages are known by their ids, 910000 to 912300: a thousand for the play mode, a hundred for the
/// number.
class UnlockFlags {
public:
    UnlockCounter& GetCounter(int stageId);

    void AddStart(int stageId);
    void AddMenuExit(int stageId);
    void AddClear(int stageId);
    void AddDefeat(int stageId);

    bool IsCleared(int stageId) const;
    /// The first two of each play mode always are, the third once the second is cleared, the last
    /// after both.
    bool CanUnlock(int stageId) const;
    bool CanUnlockStep(int number, int playMode) const;
    /// The last one that is open, from 1 to 3; -1 for no play mode.
    int GetUnlockTier(int playMode) const;

    // Seconds. There is a limit to them.

    void AddPlayTime(double seconds) { set_PlayTime(playTime_ + seconds); }
    double get_PlayTime() const { return playTime_; }
    void set_PlayTime(double seconds);
    int GetHours() const;
    int GetMinuteOfHour() const;
    int64_t GetTotalMinutes() const;

    void Reset() { *this = {}; }
    void LoadFrom(const UnlockSnapshot& snapshot);
    UnlockSnapshot Capture() const;

private:
    double playTime_ = 0.0;
    engine::OrderedMap<int, UnlockCounter> counters_;
};

}  // namespace game
