#include "battle_view/board/threat_sign.h"

#include <utility>

#include "core/engine_utilities.h"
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
}

}  // namespace game
