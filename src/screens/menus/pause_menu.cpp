#include "screens/menus/pause_menu.h"

#include "engine/app/application.h"
#include "input/input_context_gate.h"
#include "progression/state/save_data.h"
#include "ui/text_label.h"

namespace game {

bool PauseMenu::Init(const engine::Ref<engine::Transform>& parent) {
    if (!window_.Init(parent, "Leave")) return false;
    window_.FindLabel("Title", TextLabel::titleFont, 5207);
    constexpr int firstText = 5800;
    std::vector<engine::Ref<UiRowWidget>> rows;
    for (int i = 0; i < optionCount; ++i) {
        const std::string path = "Row" + std::to_string(i + 1);
        rows.push_back(window_.FindRow(path));
        window_.FindLabel(path + "/Label", TextLabel::textFont, firstText + i);
    }
    cursor_.Init(std::move(rows));
    window_.UseCursor(cursor_);
    cursor_.onCancel = nullptr;
    cursor_.onConfirm = [this] { Ask(); };
    return question_.Init(parent) && window_.HasAllParts();
}

void PauseMenu::Close() {
    window_.Close();
    question_.Close();
}

void PauseMenu::Ask() {
    isWarned_ = false;
    const bool quits = cursor_.Selected() == SaveAndQuit;
    question_.ShowTextId(quits ? 900 : 901, {.verb = quits ? 5801 : 5800});
}

void PauseMenu::Leave() {
    if (cursor_.Selected() == BackToTitle) {
        onBackToTitle();
    } else if (SaveData::Save() || isWarned_) {
        engine::Application::Quit();
    } else {
        // Whoever saves has said why; the player may want to stay.
        isWarned_ = true;
        question_.ShowTextId(900, {.verb = 1150, .first = ChoiceDialog::refuse});
    }
}

void PauseMenu::Update() {
    const bool hasInput = InputContextGate::IsContextActive(InputContext::Windows);
    const bool isAsking = question_.IsVisible();
    if (question_.Listen(hasInput)) Leave();
    window_.Update(hasInput && !isAsking);
}

}  // namespace game
