#pragma once

#include <functional>

#include "engine/object/behaviour.h"
#include "screens/menus/credits_roll.h"
#include "screens/menus/info_panel.h"
#include "screens/menus/menu_flame.h"
#include "screens/menus/options_screen.h"
#include "screens/menus/play_mode_panel.h"
#include "screens/menus/save_slot_panel.h"

namespace game {

/// The menu under the game's name, from which the player comes into a game. It stands on the canvas
/// of its windows, and opens once he has pressed a button. While it is disabled, he can do nothing.
class MenuUiManager : public engine::Behaviour {
public:
    /// The player wants to go on with a game, which is loaded by now.
    std::function<void()> onContinue;
    /// The same for one that he has just begun.
    std::function<void()> onNewGame;

    static void Describe(engine::Type<MenuUiManager>& type);

private:
    /// In the order of the screen.
    enum Entry { Continue, NewGame, Load, Options, Credits, Licences, Quit, entryCount };

    void Init();
    void BuildMenu();
    void InitWindows();
    void Update();

    /// The name alone, and what to press.
    void ShowTitle();
    void OpenMenu();
    void UpdateMenu();
    /// Shows which entry is chosen.
    void RefreshRows();
    /// Without a saved game there is nothing to continue or to load.
    void RefreshAvailability();
    void Choose();
    /// The current one is -1.
    void LoadSlotAndStart(int slot);
    void StartGame(int slot);

    engine::Ref<engine::GameObject> menu_;
    std::vector<engine::Ref<TextLabel>> labels_;
    HorizontalMenuCursor cursor_;
    MenuFlame flame_;

    ChoiceDialog question_;
    PlayModePanel playModes_;
    SaveSlotPanel files_;
    OptionsScreen options_;
    CreditsRoll credits_;
    InfoPanel licences_;
    /// Of the game that is about to begin.
    int playMode_ = 0;
};

}  // namespace game
