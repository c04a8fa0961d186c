#include "ui/sorted_panel.h"

#include "core/engine_utilities.h"
#include "engine/animation/animation.h"
#include "engine/animation/animation_clip.h"
#include "engine/canvas/canvas.h"

namespace game {

std::optional<SortedPanel> SortedPanel::Create(const engine::Ref<engine::Transform>& parent,
                                               std::string_view path) {
    SortedPanel panel;
    panel.root_ = EngineUtilities::FindChild(parent, path);
    if (!panel.root_) return std::nullopt;
    const auto animation =
        EngineUtilities::FindChildComponent<engine::Animation>(panel.root_->transform(), "Window");
    if (!animation) return std::nullopt;
    panel.panel_.UseAnimation(animation);
    panel.panel_.openClip = animation->clip ? animation->clip->name() : "";
    return panel;
}

void SortedPanel::SetSortingOrder(int order) {
    const auto canvas = root_->GetComponent<engine::Canvas>();
    if (!canvas) return;
    canvas->overrideSorting = true;
    canvas->sortingOrder = order;
}

void SortedPanel::Open() {
    panel_.ResetToIdle();
    root_->SetActive(true);
    panel_.Open();
}

void SortedPanel::Hide() {
    panel_.ResetToIdle();
    root_->SetActive(false);
}

void SortedPanel::Update() {
    panel_.Update();
    if (panel_.openedThisFrame) root_->SetActive(false);
}

bool SortedPanel::IsActive() const { return root_->activeSelf(); }

}  // namespace game
