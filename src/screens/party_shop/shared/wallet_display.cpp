#include "screens/party_shop/shared/wallet_display.h"

#include "data/formatted_texts.h"
#include "progression/state/game_state.h"
#include "ui/text_label.h"

namespace game {

bool WalletDisplay::Init(const engine::Ref<engine::Transform>& parent) {
    if (!window_.Init(parent, "Wallet")) return false;
    window_.FindLabel("GoldCaption", TextLabel::textFont, 5222);
    window_.FindLabel("EmbersCaption", TextLabel::textFont, 5223);
    money_ = window_.FindLabel("Gold", TextLabel::textFont);
    embers_ = window_.FindLabel("Embers", TextLabel::textFont);
    if (!window_.HasAllParts()) return false;
    Refresh();
    return true;
}

void WalletDisplay::Open() { window_.OpenSilently(); }

void WalletDisplay::Refresh() {
    ShowMoneyPreview(GameState::get_Wallet().Money);
    ShowSecondaryPreview(GameState::get_Wallet().SecondaryCurrency);
}

void WalletDisplay::ShowMoneyPreview(int money) {
    money_->SetText(MoneyPreviewText(money, money - GameState::get_Wallet().Money));
}

void WalletDisplay::ShowSecondaryPreview(int embers) {
    const int owned = GameState::get_Wallet().SecondaryCurrency;
    embers_->SetText(SecondCurrencyPreviewText(embers, embers - owned));
}

}  // namespace game
