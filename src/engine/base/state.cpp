#include "engine/base/state.h"

#include <vector>

namespace engine {

namespace {

std::vector<void (*)()>& Resets() {
    static std::vector<void (*)()> resets;
    return resets;
}

}  // namespace

void detail::OnResetStates(void (*reset)()) { Resets().push_back(reset); }

void ResetStates() {
    // A value may use another one, and so make it anew, while it is destroyed.
    while (!Resets().empty()) {
        auto reset = Resets().back();
        Resets().pop_back();
        reset();
    }
}

}  // namespace engine
