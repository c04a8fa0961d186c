#include "core/countdown_timer.h"

#include "engine/math/mathf.h"

namespace game {

void CountdownTimer::Start(float seconds) {
    duration_ = remaining_ = seconds;
    interval = 0.0f;
}

void CountdownTimer::Reset() { duration_ = remaining_ = interval = 0.0f; }

std::string CountdownTimer::RemainingText() const {
    return std::to_string(engine::Mathf::ToInt(remaining_));
}

float CountdownTimer::Progress() const {
    return duration_ == 0.0f ? emptyProgress : (duration_ - remaining_) / duration_;
}

bool CountdownTimer::CrossesInterval(float from, float to) const {
    return interval != 0.0f && std::ceil(from / interval) != std::ceil(to / interval);
}

void CountdownTimer::Tick(float seconds) {
    justFinished = intervalTick = false;
    if (!IsRunning()) return;
    const float before = remaining_;
    remaining_ = std::max(0.0f, before - seconds);
    justFinished = IsDone();
    intervalTick = CrossesInterval(before, remaining_);
}

void CountUpTimer::Stop() {
    CountdownTimer::Stop();
    stopRequested_ = true;
}

void CountUpTimer::Reset() {
    CountdownTimer::Reset();
    justFinished = stopRequested_ = false;
}

void CountUpTimer::Tick(float seconds) {
    justFinished = intervalTick = false;
    if (stopped_) return;
    if (stopRequested_) {
        justFinished = stopped_ = true;
        return;
    }
    const float before = elapsed_;
    elapsed_ += seconds;
    intervalTick = CrossesInterval(before, elapsed_);
}

}  // namespace game
