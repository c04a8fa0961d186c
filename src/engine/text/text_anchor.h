#pragma once

#include "engine/text/text_layout.h"

namespace engine {

/// A point of a text's rectangle: a corner, the middle of a side, or the centre.
enum class TextAnchor {
    UpperLeft = 0,
    UpperCenter = 1,
    UpperRight = 2,
    MiddleLeft = 3,
    MiddleCenter = 4,
    MiddleRight = 5,
    LowerLeft = 6,
    LowerCenter = 7,
    LowerRight = 8,
};

/// Returns the alignment that moves the text to this point of its rectangle.
constexpr TextAlignment AlignmentAt(TextAnchor anchor) {
    const int index = Mathf::Clamp(static_cast<int>(anchor), 0, 8);
    return static_cast<TextAlignment>(1 << index % 3 | 0x100 << index / 3);
}

}  // namespace engine
