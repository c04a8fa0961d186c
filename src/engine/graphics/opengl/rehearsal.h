#pragma once

#include <cstdint>
#include <optional>
#include <unordered_set>

#include "engine/base/stopwatch.h"

namespace engine::opengl {

/// Has pictures drawn while nobody sees them. Drivers write the machine's code for a program when
/// it draws for the first time, which takes up to a quarter of a second: so here each draws once,
/// and a frame has time for a few.
class Rehearsal {
public:
    /// Everything has its turn anew, from the next frame on.
    void Begin();
    /// Until a frame has had time for all that was left.
    bool isOn() const { return isOn_; }

    /// Draws a part of the frame that way. What is drawn elsewhere is drawn whole.
    template <class Draw>
    void Run(const Draw& draw) {
        isRunning_ = isOn_;
        draw();
        isRunning_ = false;
    }
    bool isRunning() const { return isRunning_; }

    /// Whether this frame has time left for what is new.
    bool HasTime();
    /// Whether this is to be drawn now. The key stands for a program, and for what makes the driver
    /// write other code for it.
    bool Wants(size_t key);
    static size_t KeyOf(const void* program) { return reinterpret_cast<uintptr_t>(program); }

    void EndFrame();

private:
    bool isOn_ = false;
    bool isRunning_ = false;
    bool isLate_ = false;
    std::unordered_set<size_t> known_;
    /// Since the first in this frame that was new.
    std::optional<Stopwatch> sinceNew_;
};

}  // namespace engine::opengl
