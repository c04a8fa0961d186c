#include "engine/gui/gui_layout.h"

#include <algorithm>

#include "engine/base/state.h"
#include "engine/gui/gui_sheet.h"

namespace engine {

namespace {

constexpr float space = 4.0f;
constexpr float buttonHeight = 21.0f;

/// Reserves a row of this height in pixels for the next control, at the top of the free area, and
/// returns its rectangle.
Rect Take(float height) {
    Rect& area = State<GUISheet>().area;
    const Rect taken{area.x, area.y, area.width, height};
    area.y += height + space;
    area.height = std::max(area.height - height - space, 0.0f);
    return taken;
}

}  // namespace

void GUILayout::BeginArea(const Rect& rect) { State<GUISheet>().area = rect; }

void GUILayout::EndArea() { State<GUISheet>().ResetArea(); }

void GUILayout::Label(std::string_view text, const GUIStyle& style) {
    GUISheet& sheet = State<GUISheet>();
    const float height = sheet.Arrange(sheet.area, text, style).area().height;
    GUI::Label(Take(height), text, style);
}

bool GUILayout::Button(std::string_view text, float width) {
    Rect place = Take(buttonHeight);
    if (width > 0.0f) place.width = width;
    return GUI::Button(place, text);
}

}  // namespace engine
