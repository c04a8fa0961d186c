#include "engine/app/wall_clock.h"

#include <chrono>
#include <cmath>
#include <thread>

#include "engine/base/state.h"

namespace engine {

namespace {

using Seconds = std::chrono::duration<double>;

struct WallClockState {
    /// The time that a stopped clock shows, in seconds since 1970 (UTC); empty while the clock
    /// runs.
    std::optional<Seconds> stopped;
};

}  // namespace

DateTime WallClock::utcNow() {
    auto now = State<WallClockState>().stopped.value_or(
        std::chrono::system_clock::now().time_since_epoch());
    return DateTime::FromSeconds(int64_t(std::floor(now.count())));
}

DateTime WallClock::localNow() { return utcNow().ToLocalTime(); }

void WallClock::Sleep(float seconds) {
    auto& stopped = State<WallClockState>().stopped;
    if (stopped) {
        *stopped += Seconds(seconds);
    } else {
        std::this_thread::sleep_for(Seconds(seconds));
    }
}

void WallClock::StopAt(const DateTime& utc) {
    State<WallClockState>().stopped = Seconds(utc.ToSeconds());
}

}  // namespace engine
