#pragma once

#include "engine/object/behaviour.h"

namespace game {

/// Returns its object to the shared pool some time after that was handed out.
class PooledDespawner : public engine::Behaviour {
public:
    /// In seconds.
    float lifetime = 0.0f;

    static void Describe(engine::Type<PooledDespawner>& type);

protected:
    /// Then it stays for another lifetime.
    virtual bool IsStillNeeded() const { return false; }
    void Despawn();

private:
    void OnSpawned();
    void OnDespawned();

    int timerId_ = 0;
};

}  // namespace game
