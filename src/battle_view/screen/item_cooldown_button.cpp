#include "battle_view/screen/item_cooldown_button.h"

#include <utility>

#include "battle/battle.h"
#include "config/visual_config.h"
#include "core/engine_utilities.h"
#include "engine/animation/animation.h"
#include "engine/canvas/image.h"
#include "engine/text/rich_text.h"
#include "input/input_context_gate.h"
#include "ui/glyph_text.h"
#include "ui/text_label.h"
#include "ui/ui_handles.h"

namespace game {

void ItemCooldownButton::Init(const engine::Ref<engine::Transform>& button) {
    clips_ = button->GetComponent<engine::Animation>();
    icon_ = EngineUtilities::FindChildComponent<engine::Image>(button, "Icon");
    fill_ = EngineUtilities::FindChildComponent<engine::Image>(button, "Fill");
    countLabel_ = EngineUtilities::FindChildComponent<engine::RichTextBase>(button, "Count/Text");
    constexpr int key = 857;
    TextLabel::Find(button, "Key", TextLabel::textFont)->SetText(GlyphText(key));
    UiHandle::LeftPress.Find(button->gameObject(), [](auto&) {
        if (InputContextGate::IsContextActive(InputContext::Battle)) {
            Battle::Current()->UseGaugeRefill();
        }
    });
}

void ItemCooldownButton::SetVisible(bool isVisible) { clips_->gameObject()->SetActive(isVisible); }

int ItemCooldownButton::CountFlasks() {
    return Battle::Current()->stageInventory.CountSubKind(ItemSubKind::RefillGauge);
}

void ItemCooldownButton::Update() {
    if (const int count = CountFlasks(); std::exchange(count_, count) != count) {
        countLabel_->SetText(std::to_string(count));
        icon_->SetColor(count > 0 ? engine::Color::white : VisualConfig::get_EmptyBadgeColor());
    }
    auto& cooldown = Battle::Current()->RefillCooldown();
    fill_->SetFillAmount(cooldown.GetRemainingFraction());
    const bool isCoolingDown = cooldown.IsRunning();
    if (std::exchange(isCoolingDown_, isCoolingDown) != isCoolingDown) {
        clips_->Play(isCoolingDown ? "use" : "ready");
    }
}

}  // namespace game
