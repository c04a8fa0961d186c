#include "stage/cutscene_player.h"

#include "engine/animation/timeline_player.h"
#include "input/input_actions.h"
#include "input/input_context_gate.h"
#include "ui/graphic_fader.h"

namespace game {

bool CutscenePlayer::Init(const engine::Ref<engine::Transform>& parent,
                          const engine::Ref<GraphicFader>& cover) {
    cover_ = cover;
    return skipDialog_.Init(parent);
}

void CutscenePlayer::Play(const engine::Ref<engine::TimelinePlayer>& timeline) {
    timeline_ = timeline;
    isSkipping_ = false;
    timeline_->gameObject()->SetActive(true);
}

bool CutscenePlayer::Update() {
    // Its question may still close when it is over.
    const bool hasInput = IsRunning() && InputContextGate::IsContextActive(InputContext::Cutscene);
    const bool wasAsking = skipDialog_.IsVisible();
    const bool isSkipped = skipDialog_.Listen(hasInput);
    if (!IsRunning()) return false;

    const bool hasEnded = timeline_->time() >= timeline_->duration;
    if (isSkipped) {
        isSkipping_ = true;
        cover_->FadeOut(1.0f);
    } else if (hasInput && !wasAsking && !hasEnded &&
               cover_->Mode() == GraphicFader::FadeMode::None &&
               (InputActions::IsCancelPressed() || InputActions::IsRightClickPressed())) {
        constexpr int question = 3010;
        skipDialog_.ShowTextId(question);
    }
    if (!hasEnded && !(isSkipping_ && cover_->IsDone())) return false;
    Finish();
    return true;
}

void CutscenePlayer::Finish() {
    if (skipDialog_.IsVisible()) skipDialog_.Close();
    // It leaves things as at its end, also when it was skipped.
    timeline_->SetTime(timeline_->duration);
    timeline_->Evaluate();
    timeline_->gameObject()->SetActive(false);
    timeline_ = nullptr;
}

}  // namespace game
