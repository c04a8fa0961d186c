#include "battle_view/value_popup_group.h"

#include <algorithm>
#include <array>

#include "assets/asset_registry.h"
#include "config/visual_config.h"
#include "core/core_utilities.h"
#include "core/engine_utilities.h"
#include "data/game_constants.h"
#include "engine/animation/animation.h"
#include "engine/base/format.h"
#include "engine/math/mathf.h"
#include "engine/object/rect_transform.h"
#include "engine/text/rich_text_base.h"
#include "ui/canvas_util.h"

namespace game {

using engine::Vector3;

namespace {

/// Text format and animation clip of a number. Gains have a plus sign and a different clip.
struct Look {
    const char* format;
    const char* clip;
};
Look GetLook(DamageKind kind) {
    if (GameConstants::IsKindGroup(kind)) return {"<b>+{0}</b>", "gain"};
    return {"<b>{0}</b>", GameConstants::IsKindPair(kind) ? "drip" : "strike"};
}

}  // namespace

void ValuePopupGroup::PlaceOver(const Vector3& point) {
    if (const auto place = CanvasUtil::FindPlaceOver(*place_, point)) place_->SetPosition(*place);
}

void ValuePopupGroup::Spawn(int amount, DamageKind kind) {
    const Look look = GetLook(kind);
    Spawn(engine::Format(look.format, amount), GameConstants::GetKindColor(kind), look.clip,
          VisualConfig::get_MarkerTimerDuration())
        .kind = kind;
}

void ValuePopupGroup::Spawn(const std::string& what, bool isGain) {
    constexpr float readingSeconds = 3.0f;
    const auto& color =
        isGain ? VisualConfig::get_PositiveNumberColor() : VisualConfig::get_NegativeNumberColor();
    const auto popup = Spawn(what, color, "gain", readingSeconds).clips->transform();
    // The popup's dark background has the right size for a number. Make it wide enough for this
    // text, and so low that it doesn't cover the popup above.
    constexpr float any = engine::Mathf::Infinity;
    const auto text = EngineUtilities::FindChildComponent<engine::RichTextBase>(popup, "Text");
    const float width = text->GetPreferredValues(any, any).x;
    EngineUtilities::FindChildComponent<engine::RectTransform>(popup, "Shade")
        ->SetSizeDelta({1.3f * width, 1.2f * distance_});
}

ValuePopupGroup::ValuePopup& ValuePopupGroup::Spawn(const std::string& text,
                                                    const engine::Color& color, const char* clip,
                                                    float seconds) {
    const auto object = AssetRegistry::GetOrInstantiate(place_, "Number");
    ValuePopup popup;
    popup.clips = object->GetComponent<engine::Animation>();
    const auto label =
        EngineUtilities::FindChildComponent<engine::RichTextBase>(object->transform(), "Text");
    label->SetText(text);
    label->SetColor(color);
    popup.clips->Play(clip);

    const Vector3 step{0.0f, distance_, 0.0f};
    popup.mover.Place(-step);
    popup.mover.speed = distance_ * 20.0f;
    popup.hold.Start(seconds);
    object->transform()->SetLocalPosition(popup.mover.position);
    popups_.push_back(std::move(popup));
    for (auto& each : popups_) each.mover.target += step;
    return popups_.back();
}

DamageKind ValuePopupGroup::LeastUsedKind() const {
    std::array kinds{DamageKind::Hit, DamageKind::Burning, DamageKind::Poison};
    // `min_element` returns the first of several equal minima. Swap burning and poison at random,
    // so that neither is preferred.
    if (CoreUtilities::RandomBool()) std::swap(kinds[1], kinds[2]);
    return *std::ranges::min_element(kinds, {}, [this](DamageKind kind) {
        return std::ranges::count(popups_, std::optional(kind), &ValuePopup::kind);
    });
}

void ValuePopupGroup::Clear() {
    for (auto& popup : popups_) engine::Object::Destroy(popup.clips->gameObject());
    popups_.clear();
}

void ValuePopupGroup::Tick(float seconds, bool isKept) {
    std::erase_if(popups_, [=](ValuePopup& popup) {
        popup.mover.Update(seconds);
        popup.clips->transform()->SetLocalPosition(popup.mover.position);
        popup.hold.Tick(isKept ? 0.0f : seconds);
        if (popup.hold.justFinished) popup.clips->Play("fade");
        if (popup.hold.IsRunning() || popup.clips->IsPlaying("fade")) return false;
        engine::Object::Destroy(popup.clips->gameObject());
        return true;
    });
}

}  // namespace game
