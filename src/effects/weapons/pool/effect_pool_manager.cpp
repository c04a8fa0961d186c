#include "effects/weapons/pool/effect_pool_manager.h"

#include "engine/base/error.h"
#include "engine/base/format.h"
#include "engine/base/state.h"
#include "engine/object/describe.h"

namespace game {

using engine::Ref;

Ref<EffectPoolManager> EffectPoolManager::Instance() {
    return engine::State<Ref<EffectPoolManager>>();
}

EffectPool& EffectPoolManager::SharedPool() {
    return *Instance()->GetPool(EffectPoolDefinition::sharedPool);
}

void EffectPoolManager::Awake() {
    engine::State<Ref<EffectPoolManager>>() = this;
    if (!settings) return;
    for (const EffectPoolDefinition& definition : settings->definitions) {
        if (GetPool(definition.name)) {
            throw engine::Error(
                engine::Format("the settings of the EffectPoolManager define two pools named {0}",
                               definition.name));
        }
        auto pool = engine::GameObject::Create<EffectPool>(definition.name);
        pool->transform()->SetParent(transform());
        pools_.push_back(pool->GetComponent<EffectPool>());
        pools_.back()->Initialise(definition);
    }
}

Ref<EffectPool> EffectPoolManager::GetPool(std::string_view name) const {
    if (name.empty()) return nullptr;
    for (const auto& pool : pools_) {
        if (pool && pool->poolName() == name) return pool;
    }
    return nullptr;
}

void EffectPoolSettings::Describe(engine::Type<EffectPoolSettings>& type) {
    type.Field("definitions", &EffectPoolSettings::definitions);
}

void EffectPoolManager::Describe(engine::Type<EffectPoolManager>& type) {
    type.Base<Behaviour>();
    type.Field("settings", &EffectPoolManager::settings);
    type.OnAwake(&EffectPoolManager::Awake);
}

}  // namespace game
