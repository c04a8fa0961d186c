#pragma once

#include "engine/gui/gui.h"

namespace engine {

/// Labels and buttons one below the other, as high as their texts need.
///
///     GUILayout::BeginArea({10, 10, 300, 200});
///     GUILayout::Label(result_);
///     if (GUILayout::Button("Start", 150)) Start();
///     GUILayout::EndArea();
class GUILayout {
public:
    /// From here on they stand in this rectangle, before and after that at the screen's top left.
    /// It doesn't cut off what is too long for it.
    static void BeginArea(const Rect& rect);
    static void EndArea();

    static void Label(std::string_view text, const GUIStyle& style = GUIStyle("label"));

    /// As wide as the area when no width is given.
    static bool Button(std::string_view text, float width = 0.0f);
};

}  // namespace engine
