#pragma once

#include <string_view>

#include "engine/base/error.h"
#include "engine/base/format.h"
#include "engine/base/text.h"

namespace game {

/// Parses an integer from the command line. Throws an `Error` if `word` isn't one.
inline int NumberOf(std::string_view word) {
    if (const auto number = engine::ParseNumber<int>(word)) return *number;
    throw engine::Error(
        engine::Format("'{0}' isn't a number, but a number is expected here", word));
}

}  // namespace game
