#include "stage/result_sequence.h"

#include "audio/audio_manager.h"
#include "audio/sound_bank.h"
#include "input/input_actions.h"
#include "input/input_context_gate.h"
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

void ResultSequence::Show(std::vector<Page> pages) {
    pages_ = std::move(pages);
    next_ = 0;
    ShowNext();
}

void ResultSequence::ShowNext() {
    const Page& page = pages_[next_++];
    title_->SetTextId(page.titleTextId);
    message_->SetText(page.message);
    window_.OpenAnew();
}

void ResultSequence::Update() {
    window_.Update();
    if (!window_.IsOpen() || !InputContextGate::IsContextActive(InputContext::Result)) return;
    if (!InputActions::IsConfirmPressed() && !InputActions::IsLeftClickPressed()) return;
    AudioManager::PlaySfx(SoundBank::get_DecideSfx());
    if (next_ < pages_.size()) {
        ShowNext();
    } else {
        window_.Close();
    }
}

}  // namespace game
