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

    int Selected() const { return selected_; }
    /// What was selected last, when nothing is. There the keys go on.
    int Last() const { return last_; }
    bool HasNoSelection() const { return selected_ == none; }

    /// For a row that is off, the next one that is on. `sound` is that of a move.
    void Select(int index, bool sound);
    void Deselect() { Select(none, false); }
    void Confirm();
    void Cancel();

    /// For `onSelect`: each row has a child `Highlight`, and only that of the selected one shows.
    void ShowHighlight() const;

protected:
    /// The way that the keys tell it to go in this frame, to the right and down above 0.
    virtual engine::Vector2Int ReadKeys() const;
    /// The neighbour on that way, round at the ends.
    virtual int Step(int index, engine::Vector2Int way) const;

private:
    void Move(engine::Vector2Int way);
    bool FollowPointer(int inputs);
    int FindHovered() const;

    std::vector<engine::Ref<UiRowWidget>> items_;
    int selected_ = none;
    int last_ = none;
};

/// The same for rows that stand side by side, as upright cards do.
class VerticalMenuCursor : public MenuCursor {
protected:
    engine::Vector2Int ReadKeys() const override;
};

/// Chooses from the cells of a grid, which are counted row by row.
class GridCursor : public MenuCursor {
public:
    void Init(std::vector<engine::Ref<UiRowWidget>> items, int columnCount, int rowCount);

protected:
    engine::Vector2Int ReadKeys() const override;
    int Step(int index, engine::Vector2Int way) const override;

private:
    int columnCount_ = 0;
    int rowCount_ = 0;
};

}  // namespace game
