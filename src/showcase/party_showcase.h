#pragma once

#include "engine/object/behaviour.h"
#include "screens/party_shop/party/party_window.h"
#include "screens/party_shop/shared/notice_popup.h"
#include "screens/party_shop/shared/wallet_display.h"
#include "screens/party_shop/unlock_list_window.h"

namespace game {

/// The scene `party_window`: the hut's windows for somebody who owns five of everything. The menu
/// below them is turned by its keys, or clicked. Shift and F have it speak the next language, and
/// the key for the bag shows the welcome.
class PartyShowcase : public engine::Behaviour {
public:
    static void Describe(engine::Type<PartyShowcase>& type);

private:
    enum Tab { SetOut, Party, tabCount };

    void Start();
    void Update();
    void OnDestroy();

    void StartMenu();
    void FollowMenu();
    void Show(int tab);

    std::array<engine::Ref<UiRowWidget>, tabCount> items_;
    engine::Ref<engine::Transform> flame_;
    int tab_ = -1;

    WalletDisplay wallet_;
    NoticePopup notice_;
    UnlockListWindow stages_;
    PartyWindow party_;
};

}  // namespace game
