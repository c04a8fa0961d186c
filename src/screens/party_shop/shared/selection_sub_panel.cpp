#include "screens/party_shop/shared/selection_sub_panel.h"

#include <algorithm>

#include "audio/sfx_request_queue.h"
#include "input/input_context_gate.h"
#include "ui/text_label.h"

namespace game {

bool SelectionSubPanel::Init(const engine::Ref<engine::Transform>& parent, std::string_view path,
                             int titleId, const CandidateGrid::Shape& shape) {
    if (!window_.Init(parent, path)) return false;
    title_ = window_.FindLabel("Title", TextLabel::titleFont, titleId);
    sortSelector_.Init(window_, "Order");
    grid_.Init(window_, "Candidates", shape);
    if (!window_.HasAllParts()) return false;
    window_.UseCursor(grid_);
    grid_.onSelect = [this] {
        if (auto* entry = grid_.GetSelectedCandidate()) OnEntrySelected(*entry);
    };
    grid_.onConfirm = [this] { OnEntryConfirmed(grid_.GetSelectedCandidate()); };
    return true;
}

void SelectionSubPanel::Open() {
    if (!window_.HasAllParts() || window_.panel.IsOpeningOrOpen()) return;
    sortSelector_.SetMode(StoredSortMode());
    Populate();
    window_.Open();
}

void SelectionSubPanel::Populate() {
    auto entries = ListCandidates();
    std::ranges::sort(entries, [mode = sortSelector_.CurrentMode()](auto& a, auto& b) {
        return ItemTables::ComesBefore(a.Owned, b.Owned, mode);
    });
    grid_.SetEntries(std::move(entries));
}

void SelectionSubPanel::CycleSortMode() {
    sortSelector_.NextMode();
    StoredSortMode() = static_cast<int>(sortSelector_.CurrentMode());
    Populate();
    window_.OpenAnew();
    SfxRequestQueue::set_DialogOpenRequest(true);
}

void SelectionSubPanel::Update() {
    if (!window_.IsVisible()) return;
    grid_.UpdateTransition();
    const bool hasInput = window_.IsOpen() && HasInput();
    const bool wantsOtherOrder = hasInput && sortSelector_.IsNextWanted();
    window_.Update(hasInput && !wantsOtherOrder);
    if (wantsOtherOrder) CycleSortMode();
}

bool SelectionSubPanel::HasInput() const {
    return InputContextGate::IsContextActive(InputContext::Windows);
}

}  // namespace game
