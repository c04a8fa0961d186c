#include "progression/items/wallet.h"

#include <algorithm>
#include <cstdint>

#include "config/balance_config.h"

namespace game {

namespace {

int Add(int current, int amount, int limit) {
    return static_cast<int>(std::clamp<int64_t>(int64_t{current} + amount, 0, limit));
}

}  // namespace

int Wallet::PreviewMoney(int current, int amount) {
    return Add(current, amount, BalanceConfig::get_MoneyLimit());
}

int Wallet::PreviewSecondaryCurrency(int current, int amount) {
    return Add(current, amount, BalanceConfig::get_SecondaryCurrencyLimit());
}

int Wallet::GainFromParty(std::span<const int> experience, float factor) {
    LastPartyGain = 0;
    for (int points : experience) {
        LastPartyGain += static_cast<int>(static_cast<float>(points) * factor);
    }
    AddSecondaryCurrency(LastPartyGain);
    return LastPartyGain;
}

void Wallet::ResetToStart() {
    Money = BalanceConfig::get_StartMoney();
    SecondaryCurrency = BalanceConfig::get_StartSecondaryCurrency();
}

}  // namespace game
