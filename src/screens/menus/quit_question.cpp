#include "screens/menus/quit_question.h"

#include "engine/app/application.h"
#include "input/input_context_gate.h"
#include "progression/state/save_data.h"

namespace game {

bool QuitQuestion::Init(const engine::Ref<engine::Transform>& parent) {
    dialog_.sortingOrder = ChoiceDialog::topOrder;
    InputContextGate::Answers().isQuitQuestionOpen = [this] { return dialog_.IsVisible(); };
    return dialog_.Init(parent);
}

void QuitQuestion::Quit() {
    if (!KeepsOpen()) engine::Application::Quit();
}

void QuitQuestion::SaveAndQuit() {
    if (SaveData::Save() || !Ask()) engine::Application::Quit();
}

bool QuitQuestion::KeepsOpen() { return SaveData::HasFailed() && !SaveData::SaveRaw() && Ask(); }

bool QuitQuestion::Ask() {
    if (dialog_.IsVisible()) return false;
    // Whoever saves has said why.
    constexpr int quitTheGame = 900, quit = 1150;
    dialog_.ShowTextId(quitTheGame, {.verb = quit, .first = ChoiceDialog::refuse});
    return true;
}

void QuitQuestion::Update() {
    const bool hasInput = InputContextGate::IsContextActive(InputContext::QuitQuestion);
    if (dialog_.Listen(hasInput)) Quit();
}

}  // namespace game
