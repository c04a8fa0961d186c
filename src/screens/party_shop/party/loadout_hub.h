#pragma once

#include <array>
#include <memory>

#include "screens/party_shop/party/appearance_sub_panel.h"
#include "screens/party_shop/party/equipment_sub_panel.h"
#include "screens/party_shop/party/loadout.h"

namespace game {

/// What one member of the party is and has, in the party's window. When it has the focus, the
/// player chooses here what to change, and from which list. What he can't choose now is dim.
class LoadoutHub {
public:
    /// Multiplies the colors of a picture that can't be chosen now.
    static constexpr engine::Color dimmed{0.5f, 0.5f, 0.5f};

    /// What it shows are parts of the window. The lists are windows of their own below that.
    bool Init(Window& window);

    /// By his place on the screen.
    void SetMember(int position);
    void ResetCursor() { cursor_.Select(Looks, false); }
    int Member() const { return loadout_.Position(); }
    /// Shows him anew.
    void Refresh();
    /// Somebody has another look, another name or other things.
    std::function<void()> onChange;

    void SetFocused(bool focused);
    bool IsFocused() const { return cursor_.isFocused; }
    /// The player goes back.
    std::function<void()> onCancel;

    /// Once a frame.
    void Update(bool hasInput);
    void CloseSubPanels();
    bool IsSubPanelVisible() const;
    bool IsNameEntryBusy() const { return looks_.IsNameEntryBusy(); }

private:
    enum Cell { Looks, Armour, Weapon, SecondHand, FirstHand, cellCount };

    /// The looks take two cells, one over the other.
    class Cursor : public GridCursor {
    public:
        /// Without it no cell is highlighted.
        bool isFocused = false;

        /// Silent where there is nowhere to go.
        void Select(int index, bool sound) override {
            GridCursor::Select(index, sound && !IsSelected(index));
        }

    private:
        int Step(int index, engine::Vector2Int way) const override;
        bool IsHighlighted(int index) const override { return isFocused && IsSelected(index); }
    };

    void Confirm();
    bool CanChoose(Cell cell) const;
    bool IsEquipmentVisible() const;
    void ShowCell(Cell cell, const OwnedEntry& item);

    Loadout loadout_;
    Cursor cursor_;

    struct CellParts {
        engine::Ref<engine::Image> icon;
        engine::Ref<TextLabel> level;
    };
    std::array<CellParts, cellCount> cells_;
    engine::Ref<TextEntryField> name_;
    MemberSheet sheet_;
    /// Those that show.
    int sheetParts_ = MemberSheet::All;

    AppearanceSubPanel looks_{loadout_};
    /// In the order of their cells.
    std::array<EquipmentSubPanel, 4> equipment_{
        EquipmentSubPanel{EquipmentPlace::Armour, loadout_},
        EquipmentSubPanel{EquipmentPlace::Weapon, loadout_},
        EquipmentSubPanel{EquipmentPlace::SecondHand, loadout_},
        EquipmentSubPanel{EquipmentPlace::FirstHand, loadout_}};
};

}  // namespace game
