#include "battle_view/board/threat_sign.h"

#include <algorithm>
#include <utility>

#include "core/engine_utilities.h"
#include "engine/object/transform.h"
#include "ui/clip_panel.h"

namespace game {

void ThreatSign::Init(const engine::Ref<engine::Transform>& piece) {
    cell_ = EngineUtilities::FindChild(piece, "Threatened");
    cell_->SetActive(false);
    heavyCell_ = EngineUtilities::FindChild(cell_->transform(), "Heavy");
    constexpr std::array<const char*, 3> names{"Danger/Light", "Danger/Heavy", "Danger/Deadly"};
    for (size_t i = 0; i < names.size(); ++i) {
        signs_[i] = EngineUtilities::FindChildComponent<ClipPanel>(piece, names[i]);
        signs_[i]->gameObject()->SetActive(false);
    }
    bar_ = EngineUtilities::FindChild(piece, "Danger/Bar");
    bar_->SetActive(false);
    rest_ = bar_->transform()->Find("Rest");
    loss_ = bar_->transform()->Find("Loss");
}

void ThreatSign::Show(Threat threat, bool isSelected) {
    EngineUtilities::SetActiveIfChanged(cell_, isSelected && threat != Threat::None);
    EngineUtilities::SetActiveIfChanged(heavyCell_, threat >= Threat::HeavyHit);

    const bool hasSign = isSelected || threat >= Threat::HeavyHit;
    const Threat before = std::exchange(shown_, hasSign ? threat : Threat::None);
    if (shown_ == before) return;
    const auto signOf = [&](Threat kind) { return signs_[static_cast<size_t>(kind) - 1]; };
    if (before != Threat::None) signOf(before)->PlayHide();
    if (shown_ != Threat::None) signOf(shown_)->Show();
    bar_->SetActive(shown_ != Threat::None);
}

void ThreatSign::ShowLoss(float health, float loss) {
    if (shown_ == Threat::None) return;
    // The bar is one unit long, with its middle at the origin.
    const auto place = [](engine::Transform& part, float from, float to) {
        part.SetLocalPosition({0.5f * (from + to) - 0.5f, 0.0f, 0.0f});
        part.SetLocalScale({to - from, 1.0f, 1.0f});
    };
    const float rest = std::max(health - loss, 0.0f);
    place(*rest_, 0.0f, rest);
    place(*loss_, rest, health);
}

}  // namespace game
