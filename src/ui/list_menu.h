#pragma once

#include "ui/row_cursor.h"

namespace game {

/// Chooses from a list that is longer than there are rows for. The rows show a part of it, which
/// moves on when the player goes past its ends, turns the wheel over it, or presses an arrow:
///
///     list_.onScroll = [this] { FillRows(list_.Offset()); };
///     list_.UseArrows(window_.FindRow("Up"), window_.FindRow("Down"));
///     list_.Init(rows, static_cast<int>(topics_.size()));
///     ...
///     list_.onConfirm = [this] { Show(topics_[list_.AbsoluteSelected()]); };
///
/// Also rows that are off can be selected by keys.
class ListMenu : public RowCursor {
public:
    /// The rows show another part: its owner fills them anew.
    std::function<void()> onScroll;

    /// `count` is that of the whole list.
    void Init(std::vector<engine::Ref<UiRowWidget>> rows, int count);
    /// For a list that has changed. It stays where it is if it can, and gives its new offset.
    int SetSource(int count);

    /// A row that the pointer has come to counts as used, too.
    bool Update(int inputs = All) override;

    void Select(int row, bool sound) override;
    /// What was selected last, in the whole list. There the keys go on.
    int AbsoluteSelected() const { return absoluteSelected_; }

    /// What the first row shows, in the whole list.
    int Offset() const { return offset_; }
    int MaxOffset() const { return maxOffset_; }
    bool IsAtTop() const { return offset_ == 0; }
    bool IsAtBottom() const { return offset_ >= maxOffset_; }

    // By one row. The selection stays on the row that it is on.

    void ScrollUp() { Scroll(-1); }
    void ScrollDown() { Scroll(1); }
    /// To the top. The selection isn't touched.
    void ResetScroll();

protected:
    void Move(engine::Vector2Int way) override;
    void FollowWheel(int notches) override { Scroll(notches); }
    void FollowArrow(int way) override { Scroll(way); }

private:
    void Scroll(int way);
    void SetOffset(int offset);
    void ShowFrom(int offset);

    int count_ = 0;
    int absoluteSelected_ = none;
    int offset_ = 0;
    int maxOffset_ = 0;
};

}  // namespace game
