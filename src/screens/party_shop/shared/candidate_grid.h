#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "data/localized_text.h"
#include "engine/math/color.h"
#include "progression/items/owned_entry.h"
#include "ui/menu_cursor.h"
#include "ui/ui_panel.h"

namespace engine {
class Image;
}

namespace game {

class TextLabel;
class Window;
struct AppearanceRow;

/// One of the things that a list offers. An empty item stands for nothing in the hand.
struct CandidateEntry {
    OwnedEntry Owned;
    /// For lists of looks; null in all others.
    const AppearanceRow* Appearance = nullptr;
};

/// Chooses from a list of things that lie in a grid, a page at a time. The cursor goes from page to
/// page by itself.
///
///     grid_.Init(window_, "Candidates", {});
///     window_.UseCursor(grid_);
///     grid_.onConfirm = [this] { if (auto* entry = grid_.GetSelectedCandidate())
///     Wear(entry->Owned); };
///     ...
///     grid_.SetEntries(ListWeapons());
///
/// An empty cell can be clicked, too: `GetSelectedCandidate` is null then.
class CandidateGrid : public GridCursor {
public:
    struct Shape {
        int columns = 4;
        int rows = 4;
        /// Shows how many of each the party has, not how many of them nobody wears.
        bool countsAll = false;
    };

    /// The window's object at the path has `Cells` with one `Cell`, `Dots` with one `Dot`, and the
    /// arrows `Previous` and `Next`. The cell and the dot are copied. An extra row can stand below
    /// the cells, where the cursor finds it as well.
    void Init(Window& window, const std::string& path, const Shape& shape,
              engine::Ref<UiRowWidget> extraRow = nullptr);

    /// For shops, whose cells have a `Price`: what stands there. No text for what isn't to be had.
    std::function<std::optional<LocalizedText>(const OwnedEntry& item)> getPrice;

    /// Shows them from the first page on.
    void SetEntries(std::vector<CandidateEntry> entries);
    /// Whoever changes some of them calls `RefreshPage`.
    std::vector<CandidateEntry>& Entries() { return entries_; }
    /// Null when nothing is selected, or a cell that is empty.
    const CandidateEntry* GetSelectedCandidate() const;
    bool IsOnExtraRow() const { return Selected() == CellCount(); }
    void SelectExtraRow() { Select(CellCount(), false); }

    /// Page and cursor stay.
    void RefreshPage();
    /// Once a frame, whether or not the player's input is meant for it.
    void UpdateTransition();

    bool Update(int inputs = All) override;
    void Select(int cell, bool sound) override;

    int PageCount() const;
    int CurrentPage() const { return page_; }
    /// Below 0 back. There is none beyond the ends.
    void TurnPage(int way);

protected:
    void Move(engine::Vector2Int way) override;
    void FollowArrow(int way) override { TurnPage(way); }
    void FollowWheel(int notches) override { TurnPage(notches < 0 ? -1 : 1); }
    bool CanConfirm() const override { return !HasNoSelection(); }

private:
    struct CandidateCell {
        engine::Ref<engine::Image> background;
        engine::Color backgroundColor;
        engine::Ref<engine::Image> icon;
        engine::Ref<TextLabel> countLabel;
        engine::Ref<TextLabel> emptyLabel;
        /// Null where nothing has one.
        engine::Ref<TextLabel> priceLabel;
    };

    int CellCount() const { return shape_.columns * shape_.rows; }
    /// What a cell of the current page shows; null for nothing.
    const CandidateEntry* Find(int cell) const;
    /// Of all pages side by side.
    int GetTotalColumns() const;
    int CountRows(int column) const;
    void FlipTo(int page, int cell);
    void Draw(const CandidateCell& cell, const CandidateEntry* entry) const;

    Shape shape_;
    std::vector<CandidateCell> cells_;
    std::vector<engine::Ref<engine::Image>> dots_;

    std::vector<CandidateEntry> entries_;
    int page_ = 0;
    /// Where the cursor is, also while it is on the extra row.
    int column_ = 0;

    /// The cells go, and come again with the next page.
    UiPanel flip_;
    int nextPage_ = 0;
    int nextCell_ = 0;
};

}  // namespace game
