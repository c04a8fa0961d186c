#include "data/number_text.h"

#include "config/visual_config.h"
#include "core/core_utilities.h"

namespace game {

std::string NumberText::Colorize(const std::string& text, const engine::Color& color) {
    return "<color=#" + CoreUtilities::ColorToHex(color) + ">" + text + "</color>";
}

std::string NumberText::Format(const std::string& text, float difference) {
    if (difference > 0.0f) return Colorize(text, VisualConfig::get_PositiveNumberColor());
    if (difference < 0.0f) return Colorize(text, VisualConfig::get_NegativeNumberColor());
    return text;
}

}  // namespace game
