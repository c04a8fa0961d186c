#include "ui/list_menu.h"

#include <algorithm>

#include "audio/sfx_request_queue.h"
#include "core/core_utilities.h"
#include "ui/ui_row_widget.h"

namespace game {

void ListMenu::Init(std::vector<engine::Ref<UiRowWidget>> rows, int count) {
    RowCursor::Init(std::move(rows));
    SetSource(count);
}

int ListMenu::SetSource(int count) {
    count_ = count;
    maxOffset_ = std::max(count - static_cast<int>(Items().size()), 0);
    ShowFrom(std::clamp(offset_, 0, maxOffset_));
    return offset_;
}

bool ListMenu::Update(int inputs) { return RowCursor::Update(inputs) || selectedByPointer; }

void ListMenu::Select(int row, bool sound) {
    if (row != none) absoluteSelected_ = row + offset_;
    RowCursor::Select(row, sound);
}

void ListMenu::Move(engine::Vector2Int way) {
    if (count_ == 0) return;
    const int target = CoreUtilities::StepWrap(absoluteSelected_, way.y < 0, 0, count_);
    const int lastRow = static_cast<int>(Items().size()) - 1;
    SetOffset(std::clamp(offset_, target - lastRow, target));
    Select(target - offset_, true);
}

void ListMenu::Scroll(int way) {
    const int before = offset_;
    SetOffset(offset_ + way);
    if (offset_ == before) return;
    Select(Selected(), false);
    SfxRequestQueue::set_RepeatRequest(true);
}

void ListMenu::ResetScroll() {
    ShowFrom(0);
    if (onScroll) onScroll();
}

void ListMenu::SetOffset(int offset) {
    const int before = offset_;
    ShowFrom(std::clamp(offset, 0, maxOffset_));
    if (offset_ != before && onScroll) onScroll();
}

void ListMenu::ShowFrom(int offset) {
    offset_ = offset;
    ShowArrows(!IsAtTop(), !IsAtBottom());
}

}  // namespace game
