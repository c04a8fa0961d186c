#include "progression/state/consumable_gauge.h"

#include <algorithm>

#include "audio/audio_manager.h"
#include "audio/common_sounds.h"
#include "audio/sound_bank.h"
#include "config/balance_config.h"
#include "core/core_utilities.h"
#include "core/localization.h"
#include "data/rows/run_map.h"
#include "engine/base/format.h"
#include "progression/state/game_state.h"

namespace game {

void ConsumableGauge::Refill() { value_ = BalanceConfig::get_GaugeMax(); }

void ConsumableGauge::Set(float value) {
    const bool hadLight = value_ > 0.0f;
    const auto hurts = [this] { return GetDrain(1, 1.0f) > 0.0f; };
    const bool hasHurt = hurts();
    value_ = std::clamp(value, BalanceConfig::get_GaugeMin(), BalanceConfig::get_GaugeMax());
    if (hadLight && value_ <= 0.0f) {
        AudioManager::PlaySfx(SoundBank::get_GaugeEmptySfx());
    } else if (!hasHurt && hurts()) {
        AudioManager::PlaySfxByKey(CommonSounds::LanternLow);
    }
}

void ConsumableGauge::Add(float amount) {
    Set(value_ + amount);
    if (onChanged) onChanged(amount >= 0.0f);
}

float ConsumableGauge::SpendMoveCost() {
    const float before = value_;
    const float cost = BalanceConfig::get_GaugeDrainFactor() * 100.0f;
    Add(-cost * GameState::get_Collection().GetGaugeFactor());
    return before - value_;
}

void ConsumableGauge::Update(float seconds, const ModeRow& stage, int placeLevel) {
    const float drain = BalanceConfig::get_GaugeDrainPerSecond() *
                        BalanceConfig::GetGaugeLevelFactor(placeLevel) * stage.gaugeFactor *
                        GameState::get_Collection().GetGaugeFactor();
    Set(value_ - drain * seconds);
}

bool ConsumableGauge::IsFull() const { return value_ >= 99.99f; }

const GaugeStep& ConsumableGauge::GetStep() const {
    return BalanceConfig::GetGaugeStep(GetFraction());
}

float ConsumableGauge::GetDrain(int maxHp, float seconds) const {
    const int missing = std::clamp(10 - static_cast<int>(value_), 0, 10);
    return static_cast<float>(missing) * 0.1f * BalanceConfig::get_GaugeStepFactor() *
           static_cast<float>(maxHp) * seconds;
}

std::string ConsumableGauge::GetText() const {
    const int hundredths = CoreUtilities::RoundNearlyInteger(value_ * 100.0f);
    return engine::Format("{0}{1}{2}{3}", hundredths / 100, Localization::DecimalMark(),
                          hundredths / 10 % 10, hundredths % 10);
}

std::string ConsumableGauge::GetMarkup() const {
    const std::string text = GetText();
    // Length of the integer part: the decimal mark and two decimals follow it.
    const size_t whole = text.size() - 3;
    return "<b>" + text.substr(0, whole) + "</b><alpha=#80>" + text.substr(whole);
}

}  // namespace game
