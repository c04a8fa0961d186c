#include "screens/party_shop/shared/wallet_display.h"

#include "data/formatted_texts.h"
#include "progression/state/game_state.h"
#include "ui/text_label.h"

namespace game {

namespace {

constexpr int goldText = 5222, embersText = 5223;

LocalizedText Caption(int nameTextId, int owned, int preview) {
    return preview == owned ? LocalizedText(nameTextId) : LiteralText(std::to_string(owned) + " →");
}

}  // namespace

bool WalletDisplay::Init(const engine::Ref<engine::Transform>& parent) {
    if (!window_.Init(parent, "Wallet")) return false;
    moneyCaption_ = window_.FindLabel("GoldCaption", TextLabel::textFont);
    embersCaption_ = window_.FindLabel("EmbersCaption", TextLabel::textFont);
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
    const int owned = GameState::get_Wallet().Money;
    moneyCaption_->SetText(Caption(goldText, owned, money));
    money_->SetText(MoneyPreviewText(money, money - owned));
}

void WalletDisplay::ShowSecondaryPreview(int embers) {
    const int owned = GameState::get_Wallet().SecondaryCurrency;
    embersCaption_->SetText(Caption(embersText, owned, embers));
    embers_->SetText(SecondCurrencyPreviewText(embers, embers - owned));
}

}  // namespace game
