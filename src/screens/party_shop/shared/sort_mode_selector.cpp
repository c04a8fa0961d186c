#include "screens/party_shop/shared/sort_mode_selector.h"

#include <algorithm>

#include "input/input_actions.h"
#include "ui/glyph_text.h"
#include "ui/text_label.h"
#include "ui/ui_row_widget.h"
#include "ui/window.h"

namespace game {

void SortModeSelector::Init(Window& window, const std::string& path, std::span<const Mode> modes) {
    button_ = window.FindRow(path);
    label_ = window.FindLabel(path + "/Label", TextLabel::textFont);
    modes_ = modes;
}

void SortModeSelector::SetMode(int mode) {
    const auto found = std::ranges::find(modes_, static_cast<Mode>(mode));
    index_ = found == modes_.end() ? 0 : found - modes_.begin();
    // The text depends on the index, not on the mode: `Level` and `LinkedLevel` have the same text.
    constexpr int firstText = 2010;
    label_->SetText(GlyphText(firstText + static_cast<int>(index_)));
}

void SortModeSelector::NextMode() {
    SetMode(static_cast<int>(modes_[(index_ + 1) % modes_.size()]));
}

bool SortModeSelector::IsNextWanted() const {
    return InputActions::GetBinding(InputAction::ExtraCommand).IsPressed() ||
           button_->WasClickedThisFrame();
}

void SortModeSelector::SetActive(bool active) { button_->SetActive(active); }

}  // namespace game
