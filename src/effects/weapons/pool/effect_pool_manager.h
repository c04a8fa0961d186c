#pragma once

#include "effects/weapons/pool/effect_pool.h"
#include "engine/object/asset.h"

namespace game {

/// The pools of a scene, loaded from `content/data/effects/NAME.yaml`.
class EffectPoolSettings : public engine::ScriptableObject {
public:
    std::vector<EffectPoolDefinition> definitions;

    static void Describe(engine::Type<EffectPoolSettings>& type);
};

/// Creates the pools of a scene in `Awake`. Each scene with effects from a pool needs one manager.
class EffectPoolManager : public engine::Behaviour {
public:
    /// Returns the manager whose `Awake` ran last; null if there is none or it was destroyed.
    static engine::Ref<EffectPoolManager> Instance();
    /// Returns the pool that all weapons use. The scene must have a manager with this pool.
    static EffectPool& SharedPool();

    /// The pools to create; null for none.
    engine::Ref<EffectPoolSettings> settings;

    /// Returns the pool with this name; null if there is none, or if the name is empty.
    engine::Ref<EffectPool> GetPool(std::string_view name) const;
    int poolCount() const { return static_cast<int>(pools_.size()); }

    static void Describe(engine::Type<EffectPoolManager>& type);

private:
    void Awake();

    std::vector<engine::Ref<EffectPool>> pools_;
};

}  // namespace game
