#pragma once

#include <functional>
#include <vector>

#include "engine/audio/audio_clip.h"
#include "engine/math/vector.h"

namespace game {

class UiRowWidget;

/// Chooses from rows that stand below each other, by keys, gamepad and pointer. Rows that are off
/// are passed over. Its window updates it in each frame in which the player's input is meant for
/// it.
class MenuCursor {
public:
    /// What an update may follow, added up.
    enum Inputs : int { Keys = 1, Hover = 2, Press = 4, RightClick = 8, All = 15 };

    static constexpr int none = -1;

    virtual ~MenuCursor() = default;

    /// The selection is another, or the same once more.
    std::function<void()> onSelect;
    std::function<void()> onConfirm;
    std::function<void()> onCancel;

    /// `Init` sets them to those of all lists; null is silence.
    engine::Ref<engine::AudioClip> confirmSound;
    engine::Ref<engine::AudioClip> cancelSound;
    /// `onConfirm` clears it when it refuses, and plays what it likes.
    bool playConfirmSound = true;

    /// The next update selects what is under the pointer, though the pointer rests.
    bool pointerReselect = false;

    // They tell of the latest update alone.

    bool selectedByPointer = false;
    bool rowPressed = false;
    bool cancelledByPointer = false;

    void Init(std::vector<engine::Ref<UiRowWidget>> items);
    const std::vector<engine::Ref<UiRowWidget>>& Items() const { return items_; }

    /// True when it has used what the player did.
    bool Update(int inputs = All);
    bool Update(bool pressOnly) { return Update(pressOnly ? Press : All); }

    int Selected() const { return selected_; }
    bool IsSelected(int index) const { return index == selected_; }
    /// What was selected last, when nothing is. There the keys go on.
    int Last() const { return last_; }
    bool HasNoSelection() const { return selected_ == none; }

    /// For a row that is off, the next one that is on. `sound` is that of a move.
    virtual void Select(int index, bool sound);
    void Deselect() { Select(none, false); }
    virtual void Confirm();
    virtual void Cancel();

    /// For `onSelect`: each row has a child `Highlight`, and only that of the selected one shows.
    void ShowHighlight() const;

protected:
    // What the player asks for in this frame.

    virtual bool IsPrevious() const;
    virtual bool IsNext() const;
    virtual bool IsConfirm() const;
    virtual bool IsCancel() const;

    /// The way to go, to the right and down above 0. A list has only one, that of `y`.
    virtual engine::Vector2Int ReadWay() const;
    /// The neighbour on that way, round at the ends.
    virtual int Step(int index, engine::Vector2Int way) const;
    /// What is selected when somebody asks for this one.
    virtual int FindEnabled(int index) const;
    virtual bool CanConfirm() const { return !HasNoSelection(); }

private:
    void Move(engine::Vector2Int way);
    bool FollowPointer(int inputs);
    int FindHovered() const;

    std::vector<engine::Ref<UiRowWidget>> items_;
    int selected_ = none;
    int last_ = none;
};

/// The same for rows that stand side by side, as upright cards do.
class HorizontalMenuCursor : public MenuCursor {
protected:
    bool IsPrevious() const override;
    bool IsNext() const override;
};

/// Chooses from the cells of a grid, which are counted row by row. `Select` takes also a cell that
/// is off, and the player can confirm while no cell is selected. The sounds come before the
/// callbacks, whatever these do.
class GridCursor : public MenuCursor {
public:
    void Init(std::vector<engine::Ref<UiRowWidget>> items, int columnCount, int rowCount);

    void Confirm() override;
    void Cancel() override;

protected:
    engine::Vector2Int ReadWay() const override;
    int Step(int index, engine::Vector2Int way) const override;
    int FindEnabled(int index) const override { return index; }
    bool CanConfirm() const override { return true; }

private:
    int columnCount_ = 0;
    int rowCount_ = 0;
};

}  // namespace game
