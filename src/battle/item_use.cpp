#include "battle/item_use.h"

#include <algorithm>

#include "battle/battle.h"
#include "battle/party/player_character.h"
#include "battle/party/player_roster.h"
#include "config/balance_config.h"

namespace game {

namespace {

template <class Predicate>
bool AnyPlayer(Predicate predicate) {
    const auto players = PlayerRoster::Instance()->GetAllPlayers(true);
    return std::any_of(players.begin(), players.end(),
                       [&](auto& player) { return predicate(*player); });
}

}  // namespace

bool CanUseConsumable(const OwnedEntry& entry) {
    auto* battle = Battle::Current();
    if (!battle) return false;
    switch (entry.GetSubKind()) {
        case ItemSubKind::RefillGauge: return !battle->gauge.IsFull();
        case ItemSubKind::HealParty:
            return AnyPlayer([](auto& player) {
                return player.IsAlive() && player.Hp < static_cast<float>(player.GetMaxHp());
            });
        case ItemSubKind::ReviveParty:
            return AnyPlayer([](auto& player) { return player.IsDead(); });
        default: return true;
    }
}

bool UseConsumable(const OwnedEntry& entry) {
    auto* battle = Battle::Current();
    if (!battle) return false;
    const int kind = entry.GetSubKind();
    if (kind == ItemSubKind::RefillGauge) {
        battle->gauge.Add(BalanceConfig::get_GaugeRestoreAmount());
    }
    for (auto& player : PlayerRoster::Instance()->GetAllPlayers(true)) {
        if (kind == ItemSubKind::HealParty) {
            player->Heal(static_cast<float>(player->GetMaxHp()), DamageKind::ItemHealing);
        } else if (kind == ItemSubKind::ReviveParty && player->IsDead()) {
            player->SetHpFraction(1.0f);
        }
    }
    return true;
}

bool UseStack(InventoryStorage& bag, const engine::Guid& id, int count) {
    auto* stack = bag.FindStack(id);
    if (!stack || stack->Count < count || !UseConsumable(*stack)) return false;
    stack->TryConsume(count);
    if (stack->Count < 1) bag.RemoveStack(id);
    return true;
}

bool UseItemById(InventoryStorage& bag, int itemId, int count) {
    return bag.HasItem(itemId) && bag.Count(itemId) >= count && UseConsumable(OwnedEntry(itemId)) &&
           bag.TryConsume(itemId, count);
}

}  // namespace game
