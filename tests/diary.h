#pragma once

#include "engine/base/state.h"

namespace engine {

/// A log in which the objects of a test record the calls that they receive, separated by spaces:
/// "Cell.enter Row.enter".
struct Diary {
    std::string text;
};

inline void WriteDiary(std::string_view line) {
    auto& text = State<Diary>().text;
    if (!text.empty()) text += ' ';
    text += line;
}

/// Returns the log and clears it.
inline std::string TakeDiary() { return std::exchange(State<Diary>().text, ""); }

}  // namespace engine
