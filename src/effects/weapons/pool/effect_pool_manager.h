#pragma once

#include "effects/weapons/pool/effect_pool.h"
#include "engine/object/asset.h"

namespace game {

/// The pools of a scene: `content/data/effects/NAME.yaml`.
class EffectPoolSettings : public engine::ScriptableObject {
public:
    std::vector<EffectPoolDefinition> definitions;

    static void Describe(engine::Type<EffectPoolSettings>& type);
};

/// Makes the pools when it wakes. A scene with weapons has one.
class EffectPoolManager : public engine::Behaviour {
public:
    /// The one that woke last.
    static engine::Ref<EffectPoolManager> Instance();
    /// The pool that all weapons share. It is an error when there is none.
    static EffectPool& SharedPool();

    /// Null makes no pools.
    engine::Ref<EffectPoolSettings> settings;

    /// Null when there is none, and for an empty name.
    engine::Ref<EffectPool> GetPool(std::string_view name) const;
    int poolCount() const { return static_cast<int>(pools_.size()); }

    static void Describe(engine::Type<EffectPoolManager>& type);

private:
    void Awake();

    std::vector<engine::Ref<EffectPool>> pools_;
};

}  // namespace game
