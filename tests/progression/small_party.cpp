#include "progression/small_party.h"

#include "config/perks.h"
#include "data/rows/battle.h"
#include "data/rows/items.h"

namespace game {

SmallParty::SmallParty(const std::function<void(TestTables&)>& addRows) {
    balance = Add<BalanceConfig>();
    balance->StartMoney = 300;
    balance->StartSecondaryCurrency = 600;
    balance->Perks.Set(Perk::BagSize, {6, 12});

    AddWeapons();
    AddArmour();
    AddItems();
    AddUpgrades();
    for (int id : {1, 2, 3, 4}) {
        tables_.Add(AppearanceRow{.id = id});
        CharacterRow row{.id = id, .weaponId = id == 1 ? 1 : 2, .armourId = 1, .appearanceId = id};
        row.handItems[0].itemId = id == 1 ? Hook : Candle;
        tables_.Add(row);
    }
    addRows(tables_);
    tables_.Load(*this);
}

void SmallParty::AddWeapons() {
    tables_.Add(WeaponRow{.id = 1, .baseValues = {100, 100, 80, 100, 100, 100, 100}});
    tables_.Add(WeaponRow{.id = 2, .baseValues = {80, 70, 120, 90, 125, 200, 110}});
}

void SmallParty::AddState(const PassiveRow& row) {
    tables_.Add(row);
    tables_.Add(EffectRow{.id = row.id, .passiveId = row.id});
    tables_.Add(ArmourEffectRow{.id = row.id, .effectId = row.id});
}

void SmallParty::AddArmour() {
    constexpr int largerBag = 630220;
    constexpr int slower = 630131;
    constexpr int harder = 630040;
    AddState({.id = largerBag});
    AddState({.id = slower, .factors = {0, 0, 0, 0, 1}});
    AddState({.id = harder, .factors = {0, 0, 0, 1.1f}});
    tables_.Add(ArmourRow{.id = 1,
                          .allows = {true, true, true, true, true, true, true, true},
                          .effectIds = {largerBag}});
    tables_.Add(ArmourRow{.id = 2, .allows = {true, true}, .effectIds = {slower, harder}});
}

void SmallParty::AddItems() {
    tables_.Add(ActionRow{});
    auto addHandItem = [this](int id, int16_t subKind, float percent, float defence) {
        ItemRow row{.id = id, .category = ItemCategory::HandItem, .subKind = subKind};
        row.percent = percent;
        row.defence = defence;
        row.actionIds[0] = id;
        tables_.Add(ActionRow{.id = id, .power = 100, .castTime = percent / 100.0f});
        if (subKind == 11) {
            row.actionIds[1] = id + 5;
            tables_.Add(ActionRow{.id = id + 5, .power = 150});
        }
        tables_.Add(row);
    };
    addHandItem(Hook, 10, 100, 100);
    addHandItem(Pike, 11, 120, 100);
    addHandItem(Candle, 20, 110, 100);
    addHandItem(Shield, 30, 100, 110);

    tables_.Add(ItemRow{.id = Cloak, .category = ItemCategory::Armour, .linkId = 1});
    tables_.Add(ItemRow{.id = Plate, .category = ItemCategory::Armour, .linkId = 2});
    tables_.Add(ItemRow{.id = Sword, .category = ItemCategory::Weapon, .linkId = 1});
    tables_.Add(ItemRow{.id = Staff, .category = ItemCategory::Weapon, .linkId = 2});
    tables_.Add(ItemRow{.id = SwordPiece,
                        .category = ItemCategory::WeaponPiece,
                        .subKind = 100,
                        .linkId = Sword,
                        .height = 2,
                        .width = 1,
                        .stackLimit = 5});

    auto addLoot = [this](int id, int16_t subKind, int16_t height, int16_t width, int stackLimit) {
        tables_.Add(ItemRow{.id = id,
                            .category = ItemCategory::Usable,
                            .subKind = subKind,
                            .height = height,
                            .width = width,
                            .stackLimit = stackLimit,
                            .moneyValue = id == Spoon ? 25 : 0,
                            .secondaryCurrencyValue = id == Coal ? 20 : 0});
    };
    addLoot(Oil, 80, 1, 1, 3);
    addLoot(Coal, 50, 1, 1, 10);
    addLoot(Spoon, 70, 1, 1, 10);
    addLoot(Candlestick, 70, 2, 1, 10);
    addLoot(Picture, 70, 2, 2, 1);
    addLoot(Embers, 0, 1, 1, 99999);
}

void SmallParty::AddUpgrades() {
    AddState({.id = 129010, .factors = {1.06f}});
    AddState({.id = 129020, .factors = {1.12f}});
    tables_.Add(UpgradeLevelRow{
        .id = 129010, .kind = UpgradeKind::Stats, .effectId = 129010, .price = 300});
    tables_.Add(UpgradeLevelRow{
        .id = 129020, .kind = UpgradeKind::Stats, .effectId = 129020, .price = 700});
    tables_.Add(
        UpgradeLevelRow{.id = 145010, .kind = UpgradeKind::BagSize, .capacity = 6, .price = 400});
    tables_.Add(UpgradeLevelRow{
        .id = 146010, .kind = UpgradeKind::Selling, .sellFactor = 1.2f, .price = 500});
    tables_.Add(UpgradeRow{.id = HitPoints, .maxLevel = 2, .levelIds = {129010, 129020}});
    tables_.Add(UpgradeRow{.id = BagSize, .maxLevel = 1, .levelIds = {145010}});
    tables_.Add(UpgradeRow{.id = Haggling, .maxLevel = 1, .levelIds = {146010}});
}

}  // namespace game
