#pragma once

#include <span>

namespace game {

/// The party's gold and embers. Neither leaves its limits: who pays more than there is has nothing
/// left.
class Wallet {
public:
    int Money = 0;
    int SecondaryCurrency = 0;

    /// Below 0 to pay.
    void AddMoney(int amount) { Money = PreviewMoney(Money, amount); }
    void AddSecondaryCurrency(int amount) {
        SecondaryCurrency = PreviewSecondaryCurrency(SecondaryCurrency, amount);
    }

    /// What a stage taught the party pays embers: the experience of each member, times this factor,
    /// in whole numbers. Returns their sum.
    int GainFromParty(std::span<const int> experience, float factor);
    /// The last such sum.
    int LastPartyGain = 0;

    // What there would be.

    static int PreviewMoney(int current, int amount);
    static int PreviewSecondaryCurrency(int current, int amount);

    void ResetToStart();
};

}  // namespace game
