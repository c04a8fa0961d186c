#pragma once

#include <functional>

#include "screens/party_shop/shops/trade.h"
#include "ui/choice_dialog.h"

namespace game {

class MessagePopup;
class WalletDisplay;

/// What can be done with one offer of a shop. It lies below the shop's list, of which another thing
/// can be clicked meanwhile. The wallet and the sheet of the goods show what each trade would
/// bring. Every trade is asked again, and saved; then the next press is for the next thing.
class TradeWindow {
public:
    TradeWindow(std::span<const Trade> trades, WalletDisplay& wallet)
        : trades_(trades), wallet_(wallet) {}

    /// The object at the path.
    bool Init(const engine::Ref<engine::Transform>& parent, std::string_view path);
    void Open(const TradeOffer& offer);
    void Close();
    /// Once a frame.
    void Update();
    /// What is pressed is meant for it. While it closes, the player can go on.
    bool IsBusy() const;
    /// Whether he wants that trade.
    bool IsAsking() const { return question_.IsVisible() && !question_.decided; }
    /// Nothing is asked or told yet: another thing can be clicked in the list.
    bool IsIdle() const { return window_.IsVisible() && !IsTalking(); }

    /// Null for the goods as they are.
    std::function<void(const Trade* trade)> onPreview;
    std::function<void()> onTraded;

private:
    struct Labels {
        engine::Ref<TextLabel> name;
        engine::Ref<TextLabel> price;
    };

    /// Or why it can't be done.
    LocalizedText TellPrice(const Trade& trade) const;
    bool IsTalking() const { return IsAsking() || notice_.IsVisible(); }
    void Preview();
    void Apply();
    /// Why nothing can be done.
    int GetRefusal() const;

    const std::span<const Trade> trades_;
    WalletDisplay& wallet_;
    TradeOffer offer_;

    Window window_;
    MenuCursor cursor_;
    std::vector<Labels> labels_;

    ChoiceDialog question_;
    /// What the latest trade has changed. All shops have the same one.
    engine::Ref<MessagePopup> result_;
    /// Tells why nothing can be done. After it the window closes.
    ChoiceDialog notice_;
};

}  // namespace game
