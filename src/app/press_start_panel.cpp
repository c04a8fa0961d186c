#include "app/press_start_panel.h"

#include "audio/audio_manager.h"
#include "audio/sound_bank.h"
#include "input/device_input.h"
#include "ui/text_label.h"

namespace game {

void PressStartPanel::Init(const engine::Ref<engine::Transform>& panel) {
    constexpr int pressAnyButton = 1001, whatTheFlameMeans = 210;
    TextLabel::Find(panel, "Text", TextLabel::titleFont)->SetTextId(pressAnyButton);
    TextLabel::Find(panel, "Saving", TextLabel::textFont)->SetTextId(whatTheFlameMeans);
    animation_ = panel->GetComponent<engine::Animation>();
}

void PressStartPanel::Show() {
    animation_->gameObject()->SetActive(true);
    animation_->Play("appear");
}

void PressStartPanel::ShowAtOnce() {
    isPressed_ = false;
    animation_->gameObject()->SetActive(true);
    animation_->Rewind();
    animation_->Sample();
}

void PressStartPanel::Hide() { animation_->gameObject()->SetActive(false); }

bool PressStartPanel::Listen(InputContext context) {
    if (isPressed_ || !InputContextGate::IsContextActive(context) ||
        !DeviceInput::AnyPressedThisFrame()) {
        return false;
    }
    isPressed_ = true;
    AudioManager::PlaySfx(SoundBank::get_DecideSfx());
    animation_->Play("answer");
    return true;
}

}  // namespace game
