#include "screens/menus/notice_popup.h"

#include "input/input_actions.h"
#include "input/input_context_gate.h"
#include "ui/text_label.h"

namespace game {

bool NoticePopup::Init(const engine::Ref<engine::Transform>& parent) {
    if (!window_.Init(parent, "Welcome")) return false;
    window_.FindLabel("Title", TextLabel::titleFont, 5290);
    window_.FindLabel("Text", TextLabel::textFont, 5291);
    window_.FindLabel("Farewell", TextLabel::textFont, 5292);
    window_.FindLabel("Button/Label", TextLabel::titleFont, 1);
    return window_.HasAllParts();
}

void NoticePopup::Update() {
    if (window_.IsOpen() && InputContextGate::IsContextActive(InputContext::Notice) &&
        (InputActions::IsConfirmPressed() || InputActions::IsCancelPressed() ||
         InputActions::IsLeftClickPressed())) {
        Close();
    }
    window_.Update();
}

}  // namespace game
