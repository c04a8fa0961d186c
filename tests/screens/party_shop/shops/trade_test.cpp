#include "screens/party_shop/shops/trade.h"

#include "config/balance_config.h"
#include "data/rows/items.h"
#include "game_world.h"
#include "progression/items/item_tables.h"
#include "progression/state/game_state.h"

namespace game {
namespace {

/// A new game, and an offer with the first character's weapon and the material for it.
class TradeTest : public testing::Test {
protected:
    TradeTest() {
        GameState::NewGame(0);
        offer_.goodsId = ItemTables::FindWeaponItem(GameState::get_Party().GetMember(0).Weapon->id);
        offer_.materialId = ItemTables::FindMaterialFor(offer_.goodsId);
    }

    OwnedEntry& Goods() { return GameState::get_Inventory().GetOrCreate(offer_.goodsId); }
    OwnedEntry& Material() { return GameState::get_Inventory().GetOrCreate(offer_.materialId); }
    static Wallet& Gold() { return GameState::get_Wallet(); }

    GameWorld world_;
    TradeOffer offer_;
};

TEST_F(TradeTest, CostsExactlyItsPrice) {
    const ItemRow& row = *Goods().Row;
    for (auto& trades : {Trade::OfEquipmentShop().first(2), Trade::OfItemShop()}) {
        const bool isPaidInGold = trades.data() == Trade::OfItemShop().data();
        const TradeOffer offer{.goodsId = offer_.goodsId,
                               .materialId = isPaidInGold ? 0 : offer_.materialId};
        int& means = isPaidInGold ? Gold().Money : Material().Count;
        const int prices[] = {isPaidInGold ? row.upgradePrice : row.materialsToUpgrade,
                              isPaidInGold ? row.buyPrice : row.materialsToCraft};
        for (int i = 0; i < 2; ++i) {
            means = prices[i] - 1;
            EXPECT_FALSE(trades[i].IsPossible(offer)) << i;
            means = prices[i];
            ASSERT_TRUE(trades[i].IsPossible(offer)) << i;
            const int level = Goods().Level, count = Goods().Count;
            trades[i].apply(offer);
            EXPECT_EQ(means, 0);
            EXPECT_EQ(Goods().Level, level + trades[i].levels);
            EXPECT_EQ(Goods().Count, count + trades[i].count);
        }
    }
}

TEST_F(TradeTest, MaterialCantBeSoldBeyondTheLimitOfGold) {
    const Trade& sale = Trade::OfEquipmentShop()[2];
    Material().Count = 1;
    const int price = Material().Row->sellPrice;
    Gold().Money = BalanceConfig::get_MoneyLimit() - price + 1;
    EXPECT_FALSE(sale.IsPossible(offer_));
    Gold().Money -= 1;
    ASSERT_TRUE(sale.IsPossible(offer_));
    sale.apply(offer_);
    EXPECT_EQ(Gold().Money, BalanceConfig::get_MoneyLimit());
    EXPECT_EQ(Material().Count, 0);
    EXPECT_FALSE(sale.IsPossible(offer_));
}

TEST_F(TradeTest, NoTradeIsPossibleIfItemAndGoldHaveReachedTheirLimits) {
    Material().Count = 99;
    Gold().Money = BalanceConfig::get_MoneyLimit();
    const auto market = Trade::OfItemShop();
    EXPECT_EQ(Trade::FindNext(market, offer_), &market[0]);
    Goods().Level = OwnedEntry::maxLevel;
    EXPECT_EQ(Trade::FindNext(market, offer_), &market[1])
        << "at the highest level, buying is the next trade";
    Goods().Count = Goods().GetStackLimit();
    EXPECT_EQ(Trade::FindNext(market, offer_), nullptr);
    for (auto& trade : Trade::OfItemShop()) EXPECT_FALSE(trade.IsPossible(offer_));
    for (auto& trade : Trade::OfEquipmentShop()) EXPECT_FALSE(trade.IsPossible(offer_));
}

TEST_F(TradeTest, FindNextSkipsAnUnaffordableImprovementIfMakingIsAffordable) {
    constexpr int plate = 350050;
    offer_ = {.goodsId = plate, .materialId = ItemTables::FindMaterialFor(plate)};
    const auto workshop = Trade::OfEquipmentShop();
    Goods().Count = 1;
    ASSERT_LT(Goods().Row->materialsToCraft, Goods().Row->materialsToUpgrade);
    Material().Count = 0;
    EXPECT_EQ(Trade::FindNext(workshop, offer_), &workshop[0]);
    Material().Count = Goods().Row->materialsToCraft;
    EXPECT_EQ(Trade::FindNext(workshop, offer_), &workshop[1]);
    Material().Count = Goods().Row->materialsToUpgrade;
    EXPECT_EQ(Trade::FindNext(workshop, offer_), &workshop[0]);
}

}  // namespace
}  // namespace game
