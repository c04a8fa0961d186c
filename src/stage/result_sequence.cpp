#include "stage/result_sequence.h"

#include "audio/audio_manager.h"
#include "audio/sound_bank.h"
#include "input/input_actions.h"
#include "input/input_context_gate.h"
#include "screens/bag/loot_screen.h"
#include "ui/glyph_text.h"
#include "ui/text_label.h"

namespace game {

bool ResultSequence::Init(const engine::Ref<engine::Transform>& root) {
    if (!window_.Init(root->gameObject())) return false;
    title_ = window_.FindLabel("Title", TextLabel::titleFont);
    message_ = window_.FindLabel("Message", TextLabel::textFont);
    constexpr int confirmText = 2060;
    window_.FindLabel("Hints/Label", TextLabel::titleFont)->SetText(GlyphText(confirmText));
    return window_.HasAllParts();
}

void ResultSequence::Show(const Result& result, LootScreen& bag) {
    title_->SetTextId(result.titleTextId);
    message_->SetText(result.earned);
    kept_ = result.kept;
    bag_ = &bag;
    window_.Open();
}

void ResultSequence::Update() {
    window_.Update();
    const bool goesOn = InputActions::IsConfirmPressed() || InputActions::IsLeftClickPressed();
    if (!goesOn || !InputContextGate::IsContextActive(InputContext::Result)) return;
    if (window_.IsOpen()) {
        window_.Close();
        bag_->ShowForResults(*kept_);
        wasBagShown_ = true;
    } else if (wasBagShown_ && bag_->IsOpen()) {
        bag_->Close();
    } else {
        return;
    }
    AudioManager::PlaySfx(SoundBank::get_DecideSfx());
}

bool ResultSequence::IsOver() const { return wasBagShown_ && !bag_->IsVisible(); }

}  // namespace game
