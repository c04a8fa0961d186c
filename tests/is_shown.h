#pragma once

#include <algorithm>
#include <string_view>

#include "engine/text/rich_text.h"

namespace game {

/// Returns whether an active text in the loaded scenes contains these words.
inline bool IsShown(std::string_view words) {
    return std::ranges::any_of(
        engine::Object::FindObjectsOfType<engine::RichText>(),
        [&](auto& text) { return text->text().find(words) != std::string::npos; });
}

}  // namespace game
