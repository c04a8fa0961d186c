#pragma once

#include "screens/party_shop/shops/market.h"
#include "screens/party_shop/shops/workshop.h"

namespace game {

/// The way to the two shops.
class ShopMenu {
public:
    explicit ShopMenu(WalletDisplay& wallet) : workshop_(wallet), market_(wallet) {}

    /// The object `Shops`.
    bool Init(const engine::Ref<engine::Transform>& parent);
    void Open();
    void Close() { window_.Close(); }
    /// Once a frame.
    void Update();
    /// Cancelling ends something here.
    bool CanGoBack() const { return workshop_.IsVisible() || market_.IsVisible(); }

private:
    Window window_;
    MenuCursor cursor_;
    engine::Ref<TextLabel> workshopName_;
    engine::Ref<TextLabel> noMaterial_;
    Workshop workshop_;
    Market market_;
};

}  // namespace game
