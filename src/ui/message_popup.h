#pragma once

#include "data/localized_text.h"
#include "engine/object/behaviour.h"
#include "engine/object/rect_transform.h"
#include "ui/ui_panel.h"

namespace game {

class TextLabel;

/// A message in a box that unfolds, and that can close by itself. The child `Label` shows the text
/// and fills the box. The popup's game object is inactive while no message is shown.
class MessagePopup : public engine::Behaviour {
public:
    /// The box. Its height grows with the text, but is never less than in the prefab.
    engine::Ref<engine::RectTransform> background;
    /// The object from which `background` takes its width. This can be `background` itself, which
    /// then keeps its width.
    engine::Ref<engine::RectTransform> widthSource;

    /// Shows the message for `hold` seconds; if `hold` is 0, until `Close` is called.
    void Show(const LocalizedText& text, float hold);
    void Show(std::string text, float hold) { Show(LiteralText(std::move(text)), hold); }
    /// Replaces the message if the popup is open; otherwise opens the popup. `hold` has the same
    /// meaning as for `Show`.
    void Change(const LocalizedText& text, float hold);
    /// Does nothing if no message is shown, or if the popup is already closing.
    void Close() {
        if (panel_.IsOpeningOrOpen()) panel_.Close();
    }

    bool IsVisible() const { return panel_.IsVisible(); }

    static void Describe(engine::Type<MessagePopup>& type);

private:
    void Awake();
    void Update();
    void FitBox();

    engine::Ref<TextLabel> label_;
    float baseHeight_ = 0.0f;
    UiPanel panel_;
};

}  // namespace game
