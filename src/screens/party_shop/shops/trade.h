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
    int nameTextId;
    /// What the player is asked before, with `GetQuestion`.
    int questionTextId;
    // What it makes of the goods: better ones, or more of them. A sale does neither.
    int levels;
    int count;

    /// Why it can't be done whatever the party could pay, as a text; 0 for what can.
    int (*getHindrance)(const TradeOffer& offer);
    /// In pieces of the material, or in gold.
    int (*getPrice)(const TradeOffer& offer);
    /// Of the party's gold, below 0 for a loss.
    int (*getGoldChange)(const TradeOffer& offer);
    /// Does it, and tells what has changed.
    LocalizedText (*apply)(const TradeOffer& offer);

    LocalizedText GetQuestion(const TradeOffer& offer) const;
    bool IsSale() const { return levels == 0 && count == 0; }
    bool IsAffordable(const TradeOffer& offer) const;
    bool IsPossible(const TradeOffer& offer) const {
        return getHindrance(offer) == 0 && IsAffordable(offer);
    }

    /// Improve the goods with material, make one more of them, or sell a piece of the material.
    static std::span<const Trade> OfEquipmentShop();
    /// Improve them for gold, or buy one more.
    static std::span<const Trade> OfItemShop();

    /// The one whose price stands in the list: to improve the goods or, where the party can't do or
    /// afford that, one more of them. Null when they can't be better and it can't have more.
    static const Trade* FindNext(std::span<const Trade> trades, const TradeOffer& offer);
};

}  // namespace game
