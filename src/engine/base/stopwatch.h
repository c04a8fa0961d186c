#pragma once

#include <chrono>

namespace engine {

/// Real time, which also passes within a frame: for whoever measures work or limits it.
///
///     const Stopwatch watch;
///     while (HasMore() && watch.seconds() < 0.004f) DoNext();
///
/// What happens in the game runs by `Time`, and so comes out the same on every machine.
class Stopwatch {
public:
    /// Since it was made.
    float seconds() const {
        return std::chrono::duration<float>(std::chrono::steady_clock::now() - start_).count();
    }

private:
    std::chrono::steady_clock::time_point start_ = std::chrono::steady_clock::now();
};

}  // namespace engine
