#pragma once

#include <array>

#include "data/game_constants.h"
#include "ui/choice_dialog.h"
#include "ui/menu_cursor.h"
#include "ui/window.h"

namespace engine {
class Image;
}

namespace game {

class UpgradeLevel;
class WalletDisplay;

/// What embers buy for the whole party. The player chooses an upgrade, then what to do with it; the
/// wallet shows what he would have left.
class UpgradesWindow {
public:
    explicit UpgradesWindow(WalletDisplay& wallet) : wallet_(wallet) {}

    /// The object `Upgrades`.
    bool Init(const engine::Ref<engine::Transform>& parent);
    void Open();
    void Close();
    /// Once a frame.
    void Update();
    /// Cancelling ends something here.
    bool CanGoBack() const { return actionSheet_->activeSelf(); }

private:
    static constexpr int columnCount = 9;
    static constexpr int rowCount = 3;
    static_assert(columnCount * rowCount == GameConstants::maxUpgrades);

    enum Action { Improve, GiveBack, GiveAllBack, actionCount };

    struct Cell {
        engine::Ref<engine::Image> frame;
        engine::Ref<engine::Image> icon;
        engine::Ref<engine::GameObject> blocked;
        engine::Ref<TextLabel> level;
        engine::Ref<TextLabel> price;
        /// Null for an empty one.
        UpgradeLevel* upgrade = nullptr;
    };
    struct ActionLabels {
        engine::Ref<TextLabel> name;
        /// How many it costs or gives back, or why it can't be done.
        engine::Ref<TextLabel> embers;
    };

    void FindCells();
    void FindActions();
    void FillCells();
    void FillCell(const Cell& cell);

    /// Null when nothing, or an empty cell, is selected.
    UpgradeLevel* Selected() const;
    /// As it would be at this level.
    void ShowUpgrade(int level);

    /// Opens the actions of the selected upgrade, or says why there are none.
    void ChooseAction();
    void SetAction(Action action, bool isPossible, int nameTextId, const LocalizedText& embers);
    void EndAction();
    /// A click beside the actions ends them; on another upgrade it opens those of that one.
    void FollowActions();
    /// What the selected action would leave, or what there is.
    void PreviewAction();
    void ConfirmAction();
    void Apply(Action action);
    /// Embers that it should bring for the selected upgrade; below 0 for what it costs.
    int GetWorth(int action) const;
    /// Those that it does bring: a full purse takes no more.
    int GetGain(int action) const;

    WalletDisplay& wallet_;
    Window window_;
    GridCursor cursor_;
    std::array<Cell, columnCount * rowCount> cells_;

    engine::Ref<engine::Image> picture_;
    /// What it is good for, where the first one doesn't tell.
    engine::Ref<engine::Image> secondPicture_;
    engine::Ref<TextLabel> name_;
    engine::Ref<TextLabel> level_;
    engine::Ref<TextLabel> about_;

    engine::Ref<engine::GameObject> actionSheet_;
    MenuCursor actions_;
    std::array<ActionLabels, actionCount> actionLabels_;

    ChoiceDialog question_;
    ChoiceDialog refusal_;
};

}  // namespace game
