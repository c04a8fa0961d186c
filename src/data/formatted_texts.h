#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "data/localized_text.h"
#include "engine/base/ordered_map.h"
#include "engine/math/vector.h"

namespace game {

struct ItemRow;
struct RowTextEntry;

// Texts with something in them: by the ids of their own texts, numbers and lists. Where it stands
// is for the tables to say.

/// What an event does to nobody (0), one (1) or all (2) of the party.
LocalizedText KindNestedText(int kind, int nestedId);
int TextIdForKind(int kind);
/// What is said of an item. A piece also tells what the whole thing does, and how many the workshop
/// needs to improve or to make one.
LocalizedText ItemDescriptionText(const ItemRow& item);
/// What was bought on a run.
LocalizedText NestedText(int nestedId);
/// What is for sale there. Of the difference, only the sign counts: it colors the price.
LocalizedText NestedValueText(int nestedId, int value, int difference = 0);
/// What was found there, and how many of each. The text has room for five.
LocalizedText PairListText(engine::OrderedMap<int, int> pairs);
/// What a fight brings, and how many of each.
LocalizedText RewardPairListText(engine::OrderedMap<int, int> pairs);
/// What a run has brought in the second currency, and in money.
LocalizedText TwoValueText(int first, int second);
/// What the sale of a run's loot has brought, in the same order.
LocalizedText SaleTwoValueText(int first, int second);
/// What stays of the loot, and how many of each.
LocalizedText IdLinesText(std::map<int, int> counts);

/// Asks whether the party is to set out for a stage.
LocalizedText UnlockNestedText(int nestedId);

/// From the first number to the second, which has the color of gain or loss. It is alone when it
/// stays.
LocalizedText ChangeText(int before, int after);
/// How many the party owns, before and after a trade, and how many of them are in use.
LocalizedText TradeDeltaText(int ownedBefore, int ownedAfter, int inUseBefore, int inUseAfter);
/// Gold to pay or to get. Of the difference, only the sign counts.
LocalizedText ShopValueText(int value, int difference = 0);
/// What a trade has changed, from the first number to the second.
LocalizedText TradeConfirmText(int textId, int nestedId, int first, int second);
/// What the party has, or would have after a purchase. Of the difference, only the sign counts.
LocalizedText MoneyPreviewText(int amount, int difference);
LocalizedText SecondCurrencyPreviewText(int amount, int difference);
/// So many embers, as an upgrade costs; below 0 for one that can't go further.
LocalizedText CostText(int value, int difference = 0);
/// The money that was found on a run.
LocalizedText PaddedMoneyText(int amount);

/// The name of an enemy, with its level.
LocalizedText SuffixValueText(int textId, int value);
/// That of a group whose members share one life.
LocalizedText GroupNameText(int textId, int value);
/// Of what level the enemies are in a cell of the run map, and in one that has more to win.
LocalizedText BoardValueText(int value);
LocalizedText BoardValueAltText(int value);
/// How few flames a cell of the run map has, and how many times as fast the light burns down there.
LocalizedText BurningText(int flames, float times);

LocalizedText ResolutionText(const engine::Vector2Int& resolution);

/// The day and the time of day at which a game was saved. The source tells them in UTC, as in
/// "2024-05-31 18:30:00", or gives an empty text when there is no such game.
LocalizedText SavedTimeText(std::function<std::string()> timeSource);
LocalizedText SavedTimeAltText(std::function<std::string()> timeSource);

/// An option of an event on the run map. The text says `{mark}` before what each effect does that
/// has a mark, in the order of the effects. It becomes a sign of harm or of benefit.
LocalizedText MarkerIconText(int textId, const RowTextEntry& entry);

}  // namespace game
