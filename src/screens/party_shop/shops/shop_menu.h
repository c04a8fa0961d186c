#pragma once

#include "screens/party_shop/shops/equipment_shop.h"
#include "screens/party_shop/shops/item_shop.h"

namespace game {

/// The way to the two shops.
class ShopMenu {
public:
    explicit ShopMenu(WalletDisplay& wallet) : equipmentShop_(wallet), itemShop_(wallet) {}

    /// The object `Shops`.
    bool Init(const engine::Ref<engine::Transform>& parent);
    void Open();
    void Close() { window_.Close(); }
    /// Once a frame.
    void Update();
    /// Cancelling ends something here.
    bool CanGoBack() const { return equipmentShop_.IsVisible() || itemShop_.IsVisible(); }

private:
    void ShowWhetherThereIsWork();

    Window window_;
    MenuCursor cursor_;
    engine::Ref<TextLabel> workshopName_;
    engine::Ref<TextLabel> noMaterial_;
    EquipmentShop equipmentShop_;
    ItemShop itemShop_;
};

}  // namespace game
