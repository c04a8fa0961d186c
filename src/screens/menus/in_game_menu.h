#pragma once

#include <functional>

#include "screens/menus/help_topics_window.h"
#include "screens/menus/menu_flame.h"
#include "screens/menus/notice_popup.h"
#include "screens/menus/options_screen.h"
#include "screens/menus/pause_menu.h"
#include "screens/menus/unlock_list_window.h"
#include "screens/menus/upgrades_window.h"
#include "screens/party_shop/party/party_window.h"
#include "screens/party_shop/shared/wallet_display.h"
#include "screens/party_shop/shops/shop_menu.h"

namespace game {

/// The menu of the hut: entries side by side, of which the chosen one has its window open. It has
/// keys of its own, so that the player can turn it from within any window.
class InGameMenu {
public:
    /// The canvas of the hut, with all windows.
    bool Init(const engine::Ref<engine::Transform>& root);
    /// Once a frame; the player can use it then.
    void Update();

    std::function<void(int stageId)> onSetOut;
    std::function<void()> onBackToTitle;

    /// The open window needs most of the screen.
    bool IsWindowLarge() const { return current_ > 0; }

private:
    struct Entry {
        engine::Ref<TextLabel> label;
        engine::Ref<UiRowWidget> item;
        std::function<void()> open;
        std::function<void()> close;
        std::function<void()> update;
    };

    /// They count from 1, as their objects and texts do.
    template <class T>
    void AddEntry(const engine::Ref<engine::Transform>& root, int number, T& window);
    void FollowInput();
    void Open(int entry);
    void ShowPlayMode();
    void ShowHints();
    /// From what has opened out of the chosen entry's window.
    bool CanGoBack() const;

    std::vector<Entry> entries_;
    /// -1 before the first one has opened.
    int current_ = -1;
    MenuFlame flame_;
    engine::Ref<TextLabel> playMode_;
    engine::Ref<TextLabel> hints_;
    int shownHints_ = 0;

    WalletDisplay wallet_;
    NoticePopup notice_;
    UnlockListWindow stages_;
    PartyWindow party_;
    ShopMenu shops_{wallet_};
    UpgradesWindow upgrades_{wallet_};
    HelpTopicsWindow help_;
    OptionsScreen options_;
    PauseMenu leave_;
};

}  // namespace game
