#pragma once

#include <string>

#include "engine/math/color.h"

namespace game {

/// Numbers in the colors of gain and loss.
class NumberText {
public:
    static std::string Colorize(const std::string& text, const engine::Color& color);
    /// Only the sign of the difference counts; without one the text stays as it is.
    static std::string Format(const std::string& text, float difference);
};

}  // namespace game
