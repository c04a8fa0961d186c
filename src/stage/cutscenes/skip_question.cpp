#include "stage/cutscenes/skip_question.h"

#include "input/input_actions.h"
#include "input/input_context_gate.h"

namespace game {

bool SkipQuestion::Update(bool canAsk) {
    // During a story, the pause menu opens only to ask whether to quit the game. Close the question
    // whether to skip then, so that the player doesn't see two questions at once.
    if (InputContextGate::IsContextActive(InputContext::PauseMenu)) Close();
    const bool hasInput = InputContextGate::IsContextActive(InputContext::Cutscene);
    const bool wasVisible = IsVisible();
    if (dialog_.Listen(hasInput)) return true;
    if (canAsk && hasInput && !wasVisible &&
        (InputActions::IsCancelPressed() || InputActions::IsRightClickPressed())) {
        constexpr int skipThisScene = 3010;
        dialog_.ShowTextId(skipThisScene);
    }
    return false;
}

void SkipQuestion::Close() {
    if (IsVisible()) dialog_.Close();
}

}  // namespace game
