#pragma once

#include "engine/base/date_time.h"

namespace engine {

/// The real date and time of day. For durations in the game, use `Time` instead.
class WallClock {
public:
    static DateTime localNow();
    static DateTime utcNow();

    /// Blocks the calling thread for `seconds`.
    static void Sleep(float seconds);

    /// Stops the clock at this time, for tests and headless runs. `Sleep` then advances the clock
    /// without waiting.
    static void StopAt(const DateTime& utc);
};

}  // namespace engine
