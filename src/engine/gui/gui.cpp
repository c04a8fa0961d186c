#include "engine/gui/gui.h"

#include <limits>

#include "engine/app/screen.h"
#include "engine/base/state.h"
#include "engine/base/time.h"
#include "engine/canvas/quads.h"
#include "engine/graphics/overlay.h"
#include "engine/input/mouse.h"
#include "engine/object/life_cycle.h"
#include "engine/text/text_layout.h"

namespace engine {

namespace {

/// What lies over everything else: all that the frame's second run has drawn.
class Sheet : public Overlay {
public:
    Sheet() : font(Asset::Create<Font>()) {
        font->families = {"Noto Sans", "Noto Sans CJK JP"};
        Overlay::Show(*this);
    }
    ~Sheet() { Overlay::Hide(*this); }

    bool IsShownBy(const Camera* camera) const override { return !camera; }
    int overlayOrder() const override { return std::numeric_limits<int>::max(); }
    const DrawList& Draw() override {
        // A frame may be drawn again for a picture of it.
        if (std::exchange(frame_, Time::frameCount()) == Time::frameCount()) return list;
        list.Clear();
        behaviours.Run();
        isRepaint = true;
        behaviours.Run();
        isRepaint = false;
        return list;
    }

    UpdateList behaviours{"OnGUI"};
    Ref<Font> font;
    DrawList list;
    bool isRepaint = false;

private:
    int frame_ = 0;
};

/// The same rectangle, counted from the screen's lower left corner.
Rect OnScreen(const Rect& rect) {
    return {rect.x, static_cast<float>(Screen::height()) - rect.yMax(), rect.width, rect.height};
}

}  // namespace

void GUIBehaviour::Show() {
    State<Sheet>().behaviours.Add(*this, static_cast<UpdateList::Method>(&GUIBehaviour::OnGUI));
}

void GUIBehaviour::Hide() { State<Sheet>().behaviours.Remove(*this); }

void GUIBehaviour::Describe(Type<GUIBehaviour>& type) {
    type.Base<Behaviour>();
    type.On<ShowCallback>(&GUIBehaviour::Show);
    type.On<HideCallback>(&GUIBehaviour::Hide);
}

void GUI::Label(const Rect& rect, std::string_view text, const GUIStyle& style) {
    Sheet& sheet = State<Sheet>();
    if (!sheet.isRepaint) return;
    TextLayout layout;
    layout.Arrange(text,
                   {.font = sheet.font,
                    .fontSize = static_cast<float>(style.fontSize),
                    .color = static_cast<Color32>(style.textColor),
                    .hasMarkup = false},
                   OnScreen(rect));
    std::vector<TextQuad> letters;
    std::vector<TextQuad> sprites;
    layout.AddQuads(layout.letters().size(), letters, sprites);
    Quads quads;
    for (const TextQuad& letter : letters) quads.Add(letter.place, letter.uv, letter.color);
    for (const Quad& quad : quads.quads()) sheet.list.AddQuads(quad, {Font::material(), nullptr});
}

void GUI::DrawTexture(const Rect& rect, const Ref<Texture>& texture, ScaleMode scaleMode) {
    Sheet& sheet = State<Sheet>();
    if (!sheet.isRepaint || !texture) return;
    Rect place = OnScreen(rect);
    if (scaleMode == ScaleMode::ScaleToFit) {
        const Vector2 size(static_cast<float>(texture->width()),
                           static_cast<float>(texture->height()));
        const Vector2 shown = size * std::min(place.width / size.x, place.height / size.y);
        const Vector2 corner = place.center() - shown / 2.0f;
        place = {corner.x, corner.y, shown.x, shown.y};
    }
    Quads quads;
    quads.Add(place, {0.0f, 0.0f, 1.0f, 1.0f}, {255, 255, 255, 255});
    sheet.list.AddQuads(quads.quads()[0], {nullptr, texture});
}

Vector2 GUI::mousePosition() {
    const Mouse* mouse = Mouse::current();
    if (!mouse) return Vector2::zero;
    return {mouse->position().x, static_cast<float>(Screen::height()) - mouse->position().y};
}

bool GUI::isRepaint() { return State<Sheet>().isRepaint; }

}  // namespace engine
