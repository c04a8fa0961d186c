#include "ui/save_indicator.h"

#include "config/balance_config.h"
#include "core/engine_utilities.h"
#include "engine/animation/animation.h"
#include "ui/text_label.h"

namespace game {

void SaveIndicator::Describe(engine::Type<SaveIndicator>& type) {
    type.Base<Behaviour>();
    type.OnAwake(&SaveIndicator::Awake);
    type.OnUpdate(&SaveIndicator::Update);
}

void SaveIndicator::ShowActive() {
    for (auto& indicator : FindObjectsOfType<SaveIndicator>()) indicator->Show();
}

void SaveIndicator::Awake() {
    content_ = transform()->Find("Content")->gameObject();
    TextLabel::Find(content_->transform(), "Label", TextLabel::titleFont)->SetTextId(200);
    panel_.UseAnimation(content_->GetComponent<engine::Animation>());
}

void SaveIndicator::Show() {
    content_->SetActive(true);
    panel_.OpenAnew(BalanceConfig::get_SaveIndicatorTime());
}

void SaveIndicator::Update() {
    panel_.Update();
    if (panel_.closedThisFrame) content_->SetActive(false);
}

}  // namespace game
