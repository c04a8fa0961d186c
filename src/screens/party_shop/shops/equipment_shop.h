#pragma once

#include <array>

#include "screens/party_shop/shared/sort_mode_selector.h"
#include "screens/party_shop/shops/goods_sheet.h"
#include "screens/party_shop/shops/trade_window.h"
#include "ui/list_menu.h"

namespace game {

/// The workshop. The party has found material, each kind of which is for one thing: it improves it,
/// makes one more of it, or is sold.
class EquipmentShop {
public:
    /// The text that says so.
    static constexpr int noMaterial = 5518;

    explicit EquipmentShop(WalletDisplay& wallet) : trade_(Trade::OfEquipmentShop(), wallet) {}

    /// The object `Workshop`.
    bool Init(const engine::Ref<engine::Transform>& parent);
    void Open();
    /// There is something to work with.
    static bool HasMaterial() { return !FindMaterial().empty(); }
    void Close() { window_.Close(); }
    /// Once a frame.
    void Update();
    bool IsVisible() const { return window_.IsVisible() || notice_.IsVisible(); }

    /// Some of the material is gone.
    std::function<void()> onTraded;

private:
    static constexpr int rowCount = 5;

    struct Row {
        engine::Ref<engine::Image> icon;
        engine::Ref<TextLabel> name;
        engine::Ref<TextLabel> count;
    };

    static std::vector<OwnedEntry> FindMaterial();
    void RebuildList();
    /// After a trade.
    void RefreshList();
    void RefreshRows();
    /// Null when nothing is selected.
    const OwnedEntry* Selected() const;
    void UpdatePreview(const Trade* trade);
    void ChangeSortMode();

    Window window_;
    ListMenu list_;
    SortModeSelector sortSelector_;
    std::vector<OwnedEntry> material_;
    std::array<Row, rowCount> rows_;
    GoodsSheet sheet_;
    TradeWindow trade_;
    ChoiceDialog notice_;
};

}  // namespace game
