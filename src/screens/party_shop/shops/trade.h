#pragma once

#include <span>

#include "data/localized_text.h"

namespace game {

/// A thing that the party may trade, and the material that it is made of. Both are items.
struct TradeOffer {
    int goodsId = 0;
    /// 0 where gold pays.
    int materialId = 0;
};

/// One way to trade.
struct Trade {
    /// What it is called, and what the player is asked before.
    int nameTextId;
    int questionTextId;
    // What it makes of the goods.
    int levels;
    int count;

    bool (*isPossible)(const TradeOffer& offer);
    /// In pieces of the material, or in gold.
    int (*getPrice)(const TradeOffer& offer);
    /// Of the party's gold, below 0 for a loss.
    int (*getGoldChange)(const TradeOffer& offer);
    /// Does it, and tells what has changed.
    LocalizedText (*apply)(const TradeOffer& offer);

    /// Improve the goods with material, make one more of them, or sell a piece of the material.
    static std::span<const Trade> OfWorkshop();
    /// Improve them for gold, or buy one more.
    static std::span<const Trade> OfMarket();

    /// They can't be better, and the party can't have more of them.
    static bool IsMaxed(const TradeOffer& offer);
};

}  // namespace game
