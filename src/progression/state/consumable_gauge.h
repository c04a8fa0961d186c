#pragma once

#include <functional>
#include <string>

namespace game {

struct GaugeStep;
struct ModeRow;

/// How much light the party has left on a stage: it runs down with time, and with each of them who
/// falls; flasks of oil fill it.
class ConsumableGauge {
public:
    void Refill();
    void Set(float value);
    /// Tells whoever shows it.
    void Add(float amount);
    /// For a character who goes down. Gives what it took.
    float SpendMoveCost();
    /// Once a frame while the party is on its way, in battle time. Some places are windier.
    void Update(float seconds, const ModeRow& stage, int placeLevel);

    float Value() const { return value_; }
    bool IsFull() const;
    /// What it does to the party when it is this low.
    const GaugeStep& GetStep() const;
    /// The hit points that a character with so many loses in this time: none above 10.
    float GetDrain(int maxHp, float seconds) const;

    float GetFraction() const { return value_ / 100.0f; }
    /// With two decimals, as the language writes them.
    std::string GetText() const;

    /// It was filled (true), or something was taken.
    std::function<void(bool isFilled)> onChanged;

private:
    float value_ = 0.0f;
};

}  // namespace game
