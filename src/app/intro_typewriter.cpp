#include "app/intro_typewriter.h"

#include "audio/audio_manager.h"
#include "audio/sound_bank.h"
#include "engine/base/format.h"
#include "engine/base/time.h"
#include "engine/base/utf8.h"
#include "engine/object/describe.h"
#include "input/input_actions.h"
#include "input/input_context_gate.h"
#include "ui/glyph_text.h"
#include "ui/hint_text.h"
#include "ui/text_label.h"

namespace game {

namespace {

constexpr float secondsPerLetter = 0.1f;

}  // namespace

void IntroTypewriter::Describe(engine::Type<IntroTypewriter>& type) {
    type.Base<Behaviour>();
    type.OnStart(&IntroTypewriter::Start);
    type.OnUpdate(&IntroTypewriter::Update);
}

void IntroTypewriter::Start() {
    constexpr int words = 2000;
    text_ = LocalizedText(words).GetText();
    words_ = TextLabel::Find(transform(), "Words", TextLabel::titleFont);
    words_->SetString("");
    hints_ = TextLabel::Find(transform(), "Hints/Label", TextLabel::titleFont);
    hints_->SetText(GlyphText(HintText::goOn));
    timer_.Start(0.5f);
}

void IntroTypewriter::Update() {
    const bool isPressed =
        InputContextGate::IsContextActive(InputContext::MenuScene) && InputActions::IsGoOnPressed();
    timer_.Tick(engine::Time::deltaTime());
    switch (state_) {
        case State::Delay:
            if (timer_.IsRunning()) break;
            timer_.Start(secondsPerLetter * static_cast<float>(engine::Utf16Length(text_)));
            state_ = State::Typing;
            break;
        case State::Typing:
            if (isPressed || timer_.IsDone()) {
                Complete();
            } else {
                ShowLetters(static_cast<int>(timer_.Elapsed() / secondsPerLetter));
            }
            break;
        case State::Complete:
            if (!isPressed) break;
            AudioManager::PlaySfx(SoundBank::get_DecideSfx());
            state_ = State::Read;
            break;
        case State::Read: break;
    }
}

void IntroTypewriter::Complete() {
    constexpr int begin = 2100;
    words_->SetString(text_);
    hints_->SetText(GlyphText(begin));
    state_ = State::Complete;
}

void IntroTypewriter::ShowLetters(int count) {
    const size_t end = engine::ByteAfterUtf16(text_, static_cast<size_t>(count));
    words_->SetString(
        engine::Format("{0}<alpha=#00>{1}</alpha>", text_.substr(0, end), text_.substr(end)));
}

}  // namespace game
