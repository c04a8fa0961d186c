#pragma once

#include "engine/object/behaviour.h"

namespace game {

/// Calls `OnSpawned` on an effect that is placed in a scene, as the `EffectPool` does when it
/// spawns an effect.
class SpawnAnnouncer : public engine::Behaviour {
public:
    static void Describe(engine::Type<SpawnAnnouncer>& type);

private:
    void Start();
};

}  // namespace game
