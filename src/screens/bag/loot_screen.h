#pragma once

#include "progression/items/inventory_storage.h"
#include "screens/bag/inventory_grid_cursor.h"
#include "screens/bag/inventory_summary_strip.h"
#include "ui/choice_dialog.h"

namespace game {

/// The bag: alone on the way, with the loot beside it where there is some, and at the end with what
/// the party keeps of it.
class LootScreen {
public:
    /// The prefab `bag/bag`. Both storages must have the size that they keep for the whole stage,
    /// and outlive the screen.
    bool Init(const engine::Ref<engine::Transform>& root, InventoryStorage& bag,
              InventoryStorage& loot);

    void OpenInventory();
    /// With `asksBeforeClosing` nothing of the loot is left behind by mistake.
    void OpenWithLoot(bool asksBeforeClosing);
    /// Only to look at, beside what the party has of it.
    void ShowForResults(const InventoryStorage::Result& result);

    /// What is carried goes back to its place.
    void Close();
    /// Once a frame.
    void Update();

    bool IsVisible() const { return window_.IsVisible(); }
    bool IsOpen() const { return window_.IsOpen(); }
    bool HasLootBeside() const { return IsVisible() && beside_ == Beside::Loot; }

private:
    enum class Beside { Nothing, Loot, Kept };

    void Open(Beside beside);
    /// A long list is written smaller.
    void FitKept();
    void ShowHints();
    /// Some of the loot would stay behind now.
    bool LeavesSome() const;
    /// The player wants to. He may have to take the loot first, or is asked.
    void TryClose();
    void ReadInput();
    void DescribeThing();

    Window window_;
    ItemGridView bag_;
    ItemGridView loot_;
    InventoryGridCursor cursor_;
    InventorySummaryStrip counters_;
    ChoiceDialog question_;
    ChoiceDialog notice_;

    engine::Ref<engine::GameObject> lootCard_;
    /// Of what stays behind.
    engine::Ref<TextLabel> warning_;
    engine::Ref<engine::GameObject> keptCard_;
    engine::Ref<TextLabel> kept_;
    float keptSize_ = 0.0f;
    engine::Ref<TextLabel> sold_;
    engine::Ref<TextLabel> hints_;
    int shownHints_ = 0;

    engine::Ref<engine::GameObject> thingCard_;
    engine::Ref<TextLabel> name_;
    engine::Ref<TextLabel> description_;
    /// The one on the card.
    engine::Guid thing_;

    Beside beside_ = Beside::Nothing;
    bool asksBeforeClosing_ = false;
};

}  // namespace game
