#pragma once

#include "screens/party_shop/shared/selection_sub_panel.h"
#include "screens/party_shop/shops/goods_sheet.h"
#include "screens/party_shop/shops/trade_window.h"

namespace game {

/// One kind of what the party owns. Gold improves it, or buys one more.
class ItemShopList : public SelectionSubPanel {
public:
    explicit ItemShopList(WalletDisplay& wallet) : trade_(Trade::OfItemShop(), wallet) {}

    /// The object `MarketList`.
    bool Init(const engine::Ref<engine::Transform>& parent);
    /// 0 weapons, 1 armour, 2 hand items.
    void OpenPage(int page);
    /// Once a frame.
    void Update();

private:
    std::vector<CandidateEntry> ListCandidates() const override;
    int& StoredSortMode() const override;
    void OnEntrySelected(const CandidateEntry& entry) override;
    void OnEntryConfirmed(const CandidateEntry* entry) override;
    bool HasInput() const override;
    void UpdatePreview(const Trade* trade);

    int page_ = 0;
    GoodsSheet sheet_;
    TradeWindow trade_;
};

/// The market: it deals in what the party owns already, kind by kind.
class ItemShop {
public:
    explicit ItemShop(WalletDisplay& wallet) : list_(wallet) {}

    /// The object `Market`.
    bool Init(const engine::Ref<engine::Transform>& parent);
    void Open() { window_.Open(); }
    void Close() { window_.Close(); }
    /// Once a frame.
    void Update();
    bool IsVisible() const { return window_.IsVisible(); }

private:
    Window window_;
    MenuCursor cursor_;
    ItemShopList list_;
};

}  // namespace game
