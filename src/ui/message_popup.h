#pragma once

#include "data/localized_text.h"
#include "engine/object/behaviour.h"
#include "engine/object/rect_transform.h"
#include "ui/ui_panel.h"

namespace game {

class TextLabel;

/// A message in a box that opens like a pair of curtains, and closes by itself. Its text is the
/// child `Label`, which fills the box. Content leaves it switched off.
class MessagePopup : public engine::Behaviour {
public:
    /// Becomes as high as the text asks for, and no lower than it was at first.
    engine::Ref<engine::RectTransform> background;
    /// As wide as this, which may be the same.
    engine::Ref<engine::RectTransform> widthSource;

    /// For so many seconds, or until `Close` when there are none.
    void Show(const LocalizedText& text, float hold);
    void Show(std::string text, float hold) { Show(LiteralText(std::move(text)), hold); }
    /// One that is there already takes the new words and stays open; any other opens with them.
    void Change(const LocalizedText& text, float hold);
    void Close() { panel_.Close(); }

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
