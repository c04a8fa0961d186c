#include "stage/result_sequence.h"

#include "audio/audio_manager.h"
#include "audio/sound_bank.h"
#include "data/rows/items.h"
#include "engine/canvas/image.h"
#include "engine/content/resources.h"
#include "engine/graphics/sprite.h"
#include "input/input_actions.h"
#include "input/input_context_gate.h"
#include "progression/state/game_state.h"
#include "screens/bag/loot_screen.h"
#include "ui/glyph_text.h"
#include "ui/hint_text.h"
#include "ui/text_label.h"

namespace game {

bool ResultSequence::Init(const engine::Ref<engine::Transform>& root) {
    if (!window_.Init(root->gameObject())) return false;
    title_ = window_.FindLabel("Title", TextLabel::titleFont);
    message_ = window_.FindLabel("Message", TextLabel::textFont);
    warmth_ = window_.FindChild("Warmth");
    for (size_t i = 0; i < faces_.size(); ++i) {
        faces_[i] = window_.FindComponent<engine::Image>("Face" + std::to_string(i + 1));
    }
    window_.FindLabel("Hints/Label", TextLabel::titleFont)->SetText(GlyphText(HintText::goOn));
    return window_.HasAllParts();
}

void ResultSequence::Show(const Result& result, LootScreen& bag) {
    constexpr int lightWentOut = 1011, cameHome = 1012;
    title_->SetTextId(result.isDefeat ? lightWentOut : cameHome);
    warmth_->SetActive(!result.isDefeat);
    for (size_t i = 0; i < faces_.size(); ++i) {
        const auto& look = *GameState::get_Party().GetMember(static_cast<int>(i)).Appearance;
        faces_[i]->SetSprite(
            engine::Resources::Load<engine::Sprite>("portraits/round/" + look.portraitKey));
    }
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
