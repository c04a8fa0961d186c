#include "screens/menus/pause_menu.h"

#include "input/input_context_gate.h"
#include "screens/menus/quit_question.h"
#include "ui/text_label.h"

namespace game {

namespace {

struct LeaveText {
    static constexpr int backToTitle = 5800;
    static constexpr int saveAndQuit = 5801;
    static constexpr int quitTheGame = 900;
    static constexpr int goBackToTheTitle = 901;
    static constexpr int gameName = 1141;
};

}  // namespace

bool PauseMenu::Init(const engine::Ref<engine::Transform>& parent) {
    if (!window_.Init(parent, "Leave")) return false;
    window_.FindLabel("Title", TextLabel::titleFont, 5207);
    constexpr std::array options{LeaveText::backToTitle, LeaveText::saveAndQuit};
    cursor_.Init(window_.FindRows("Row", options));
    window_.UseCursor(cursor_);
    cursor_.onCancel = nullptr;
    cursor_.onConfirm = [this] { Ask(); };
    question_.letsClicksThrough = true;
    window_.Owns(question_);
    return question_.Init(parent) && window_.HasAllParts();
}

void PauseMenu::Ask() {
    if (cursor_.Selected() == SaveAndQuit) {
        question_.ShowTextId(LeaveText::quitTheGame,
                             {.heading = LeaveText::gameName, .verb = LeaveText::saveAndQuit});
    } else {
        question_.ShowTextId(LeaveText::goBackToTheTitle,
                             {.heading = LeaveText::gameName, .verb = LeaveText::backToTitle});
    }
}

void PauseMenu::Leave() {
    if (cursor_.Selected() == BackToTitle) {
        onBackToTitle();
    } else {
        QuitQuestion::Instance()->SaveAndQuit();
    }
}

void PauseMenu::Update() {
    const bool hasInput = InputContextGate::IsContextActive(InputContext::Windows);
    const bool isAsking = question_.IsVisible();
    if (question_.Listen(hasInput)) Leave();
    window_.Update(hasInput && !isAsking);
}

}  // namespace game
