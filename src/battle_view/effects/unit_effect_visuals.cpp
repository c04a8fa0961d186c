#include "battle_view/effects/unit_effect_visuals.h"

#include <utility>

#include "audio/sfx_request_queue.h"
#include "battle_view/effects/effect_manager.h"
#include "data/rows/battle.h"

namespace game {

using Rest = EffectManager::Rest;

namespace {

void ReleaseSound(const std::string& key) {
    constexpr float fade = 0.5f;
    if (!key.empty()) SfxRequestQueue::ReleaseKeyLoop(key, fade);
}

}  // namespace

void UnitEffectVisuals::AddPassive(const PassiveRow& state) {
    RemovePassive(state);
    if (!state.loopSoundKey.empty()) SfxRequestQueue::AcquireKeyLoop(state.loopSoundKey);
    states_[state.id] = {EffectManager::Play(state.effectKey, anchor_), state.loopSoundKey};
}

void UnitEffectVisuals::RemovePassive(const PassiveRow& state) {
    const auto entry = states_.find(state.id);
    if (entry == states_.end()) return;
    EffectManager::Stop(entry->second.effect, Rest::Stay);
    ReleaseSound(entry->second.loopSound);
    states_.erase(entry);
}

void UnitEffectVisuals::SpawnEffect(std::string_view key) {
    std::erase_if(moments_, [](auto& effect) { return !EffectManager::IsLive(effect); });
    moments_.push_back(EffectManager::Play(key, anchor_));
}

void UnitEffectVisuals::ReleaseAll() {
    for (auto& effect : std::exchange(moments_, {})) EffectManager::Stop(effect, Rest::StayBehind);
    for (auto& [id, state] : std::exchange(states_, {})) {
        EffectManager::Stop(state.effect, Rest::StayBehind);
        ReleaseSound(state.loopSound);
    }
}

}  // namespace game
