#pragma once

#include "engine/object/behaviour.h"

namespace game {

/// Puts a thing in its place, an effect on that, and hands it over: one step at each call, which
/// buttons and events make.
class EffectAnchorSpawner : public engine::Behaviour {
public:
    engine::Ref<engine::GameObject> propPrefab;
    /// With an `EffectFadeController`.
    engine::Ref<engine::GameObject> effectPrefab;
    engine::Ref<engine::Transform> spawnPoint;
    engine::Ref<engine::Transform> attachPoint;

    void SpawnProp();
    void SpawnEffect();
    /// Moves the thing from the spawn point to the attach point.
    void Attach();
    /// Of the effect, 0 to 1.
    void SetHue(float hue);

    static void Describe(engine::Type<EffectAnchorSpawner>& type);

private:
    engine::Ref<engine::GameObject> propInstance_;
    engine::Ref<engine::GameObject> effectInstance_;
};

}  // namespace game
