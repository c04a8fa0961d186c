#include "screens/party_shop/shops/goods_sheet.h"

#include "data/data_queries.h"
#include "data/formatted_texts.h"
#include "data/rows/items.h"
#include "engine/canvas/image.h"
#include "screens/party_shop/shops/trade.h"
#include "ui/text_label.h"
#include "ui/window.h"

namespace game {

namespace {

/// Returns the stats that a character would have with only this weapon or armour, at this level of
/// the item.
UnitStats StatsWith(const OwnedEntry& goods, int level) {
    UnitStats stats;
    stats.InitStandalone(goods.GetWeaponId(), level, goods.GetArmourId(), level);
    return stats;
}

}  // namespace

void GoodsSheet::Init(Window& window, const std::string& path) {
    root_ = window.FindChild(path);
    picture_ = window.FindComponent<engine::Image>(path + "/Picture");
    owned_ = window.FindLabel(path + "/Owned", TextLabel::textFont);
    weaponRoot_ = window.FindChild(path + "/Weapon");
    armourRoot_ = window.FindChild(path + "/Armour");
    handRoot_ = window.FindChild(path + "/Hand");
    weapon_.Init(window, path + "/Weapon/Name");
    weaponStats_.Init(window, path + "/Weapon/Stats", StatPane::Of::Weapon);
    armour_.Init(window, path + "/Armour");
    hand_.Init(window, path + "/Hand", SlotItemPane::Of::Item);
}

void GoodsSheet::Hide() { root_->SetActive(false); }

void GoodsSheet::Show(const OwnedEntry& goods, const Trade* trade) {
    const int levels = trade ? trade->levels : 0;
    const int count = trade ? trade->count : 0;
    root_->SetActive(true);
    DataQueries::ApplyIcon(goods.Row, picture_);
    const int inUse = goods.CountInUse();
    owned_->SetText(TradeDeltaText(goods.Count, goods.Count + count, inUse, inUse));

    const bool isWeapon = goods.GetWeaponId() != 0;
    const bool isArmour = goods.GetArmourId() != 0;
    weaponRoot_->SetActive(isWeapon);
    armourRoot_->SetActive(isArmour);
    handRoot_->SetActive(!isWeapon && !isArmour);
    if (!isWeapon && !isArmour) {
        OwnedEntry after = goods;
        after.Level += levels;
        const EntryPairRecord now(StatsWith(goods, goods.Level), goods, OwnedEntry());
        const EntryPairRecord then(StatsWith(after, after.Level), after, OwnedEntry());
        hand_.Fill(then, then.CompareWith(now));
        return;
    }
    const UnitStats after = StatsWith(goods, goods.Level + levels);
    const StatDiff diff = UnitStats::CompareStats(after, StatsWith(goods, goods.Level));
    if (isWeapon) {
        weapon_.Fill(after, diff);
        weaponStats_.Fill(after, diff);
    } else {
        armour_.Fill(after, diff);
    }
}

}  // namespace game
