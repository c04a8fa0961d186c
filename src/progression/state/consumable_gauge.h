#pragma once

#include <functional>
#include <string>

namespace game {

struct GaugeStep;
struct ModeRow;

/// The light of the party's lantern during a stage, 0 to 100. The light burns down with time, and a
/// part of it is lost when a character dies. Flasks of oil refill the lantern.
class ConsumableGauge {
public:
    void Refill();
    void Set(float value);
    /// Adds light, or removes it if `amount` is negative. Then calls `onChanged`.
    void Add(float amount);
    /// Removes light because a character has died, and returns how much. (Despite the name, moving
    /// costs no light.)
    float SpendMoveCost();
    /// Burns the light down. Call this once a frame, except when the light must last, such as at a
    /// campfire. `seconds` is the battle time since the last frame, 0 during a pause. `placeLevel`
    /// is the `MapCell::Level` of the party's cell.
    void Update(float seconds, const ModeRow& stage, int placeLevel);

    float Value() const { return value_; }
    /// Whether the light is at 99.99 or more. Then the party can't use oil.
    bool IsFull() const;
    /// Returns the effects that the current amount of light has on the party.
    const GaugeStep& GetStep() const;
    /// Returns how many hit points a character loses in `seconds` because it is too dark. `maxHp`
    /// is his maximum. Returns 0 while the light is at 10 or more.
    float GetDrain(int maxHp, float seconds) const;

    float GetFraction() const { return value_ / 100.0f; }
    /// Returns the amount of light with two decimals and the decimal mark of the current language.
    std::string GetText() const;
    /// Returns the result of `GetText` with markup that makes the decimals fainter.
    std::string GetMarkup() const;

    /// Called by `Add`. `isFilled` is false if light was removed.
    std::function<void(bool isFilled)> onChanged;

private:
    float value_ = 0.0f;
};

}  // namespace game
