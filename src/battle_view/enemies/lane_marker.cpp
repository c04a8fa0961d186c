#include "battle_view/enemies/lane_marker.h"

#include <algorithm>

#include "battle/enemies/gauge_owner.h"
#include "config/visual_config.h"
#include "core/engine_utilities.h"
#include "data/formatted_texts.h"
#include "engine/canvas/image.h"
#include "engine/text/rich_text_base.h"
#include "ui/clip_panel.h"
#include "ui/text_label.h"

namespace game {

using engine::Image;

namespace {

constexpr int heavyWindUp = 20;
constexpr int lightBlowText = 9014;
constexpr int heavyBlowText = 9015;

/// Of the whole bar, in a second.
constexpr float lossSpeed = 0.5f;

}  // namespace

LaneMarker::LaneMarker(const engine::Ref<engine::GameObject>& object)
    : panel_(object->GetComponent<ClipPanel>()) {
    const auto window = object->transform()->Find("Window");
    const auto find = [&]<class T>(engine::Ref<T>& part, const char* path) {
        part = EngineUtilities::FindChildComponent<T>(window, path);
    };
    name_ = TextLabel::Find(window, "Name", TextLabel::titleFont);
    find(hitPoints_, "HitPoints");
    find(health_, "Health/Fill");
    find(lost_, "Health/Lost");
    find(phaseSign_, "Phase");
    if (phaseSign_) phaseColor_ = phaseSign_->color();
    if (const auto icons = window->Find("Effects")) effects_.Init(*icons, false);

    find(windup_, "WindUp");
    find(windupFill_, "WindUp/Gauge/Fill");
    windupLabel_ = TextLabel::Find(window, "WindUp/Gauge/Label", TextLabel::titleFont);
    heavySign_ = EngineUtilities::FindChild(window, "WindUp/Gauge/Heavy");
}

engine::Transform& LaneMarker::Place() const { return *panel_->transform(); }

void LaneMarker::Open(GaugeOwner& owner) {
    name_->SetText(SuffixValueText(owner.GetNameTextId(), owner.GetLevel()));
    SetPhase(0);
    windup_->gameObject()->SetActive(false);
    panel_->Show();
    Refresh(owner);
    lost_->SetFillAmount(health_->fillAmount());
}

void LaneMarker::Refresh(GaugeOwner& owner) {
    const auto [max, value] = owner.GetGauge();
    SetValue(max, value);
    effects_.Refresh(owner.GetStats());
}

void LaneMarker::SetValue(int max, int value) {
    if (max == max_ && value == value_) return;
    max_ = max;
    value_ = value;
    hitPoints_->SetText(std::to_string(value));
    health_->SetFillAmount(static_cast<float>(value) / static_cast<float>(std::max(max, 1)));
}

void LaneMarker::Close() { panel_->PlayHide(); }
bool LaneMarker::IsClosed() const { return !panel_->IsActive(); }

void LaneMarker::ShowWindup(float seconds, int windUp) {
    const bool isHeavy = windUp == heavyWindUp;
    windupLabel_->SetTextId(isHeavy ? heavyBlowText : lightBlowText);
    heavySign_->SetActive(isHeavy);
    windupTimer_.Start(seconds);
    windup_->Show();
}

void LaneMarker::HideWindup() {
    if (windup_->IsActive()) windup_->PlayHide();
}

void LaneMarker::SetPhase(int phase) {
    constexpr int lastPhase = 3;
    if (!phaseSign_) return;
    phaseSign_->SetColor(phase == lastPhase ? VisualConfig::get_PhaseColor() : phaseColor_);
}

void LaneMarker::PlayOutClip() { panel_->animation->Play("close"); }
void LaneMarker::PlayPulseClip() { panel_->animation->Play("open"); }

void LaneMarker::Update(float seconds) {
    const float health = health_->fillAmount();
    lost_->SetFillAmount(std::max(lost_->fillAmount() - lossSpeed * seconds, health));

    if (!windup_->IsActive()) return;
    windupTimer_.Tick(seconds);
    windupFill_->SetFillAmount(windupTimer_.GetRemainingFraction());
    const bool isLate = windupTimer_.Progress() > 0.5f && windupTimer_.IsRunning();
    auto& clips = *windup_->animation;
    if (isLate && !clips.isPlaying()) clips.Play("hurry");
}

}  // namespace game
