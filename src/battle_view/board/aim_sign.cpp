#include "battle_view/board/aim_sign.h"

#include <utility>

#include "core/engine_utilities.h"
#include "ui/clip_panel.h"

namespace game {

void AimSign::Init(const engine::Ref<engine::Transform>& sign) {
    harm_ = EngineUtilities::FindChildComponent<ClipPanel>(sign, "Harm");
    help_ = EngineUtilities::FindChildComponent<ClipPanel>(sign, "Help");
    for (auto& part : {harm_, help_}) part->gameObject()->SetActive(false);
}

void AimSign::Show(const Aim& aim) {
    const Aim before = std::exchange(shown_, aim);
    if (aim == before) return;
    const float aside = aim.harms && aim.helps ? 0.17f : 0.0f;
    const auto show = [](ClipPanel& part, bool wasShown, bool isShown, float x) {
        if (isShown) part.transform()->SetLocalPosition({x, 0.0f, 0.0f});
        if (isShown && !wasShown) part.Show();
        if (wasShown && !isShown) part.PlayHide();
    };
    show(*harm_, before.harms, aim.harms, -aside);
    show(*help_, before.helps, aim.helps, aside);
}

}  // namespace game
