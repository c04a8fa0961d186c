#pragma once

#include "engine/object/behaviour.h"

namespace game {

/// Returns its object to the shared pool some time after that was handed out.
class PooledDespawner : public engine::Behaviour {
public:
    /// In seconds.
    float lifetime = 0.0f;

    static void Describe(engine::Type<PooledDespawner>& type);

private:
    void OnSpawned();

    int timerId_ = 0;
};

}  // namespace game
