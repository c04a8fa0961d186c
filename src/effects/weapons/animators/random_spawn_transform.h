#pragma once

#include "engine/object/behaviour.h"

namespace game {

/// Has an effect look another way each time the pool hands it out.
class RandomSpawnTransform : public engine::Behaviour {
public:
    /// Times what it was at first.
    bool randomScale = false;
    float minScale = 0.0f;
    float maxScale = 0.0f;

    /// Turned so many degrees about z from how it lies.
    bool randomRoll = false;
    float minRoll = 0.0f;
    float maxRoll = 0.0f;

    static void Describe(engine::Type<RandomSpawnTransform>& type);

private:
    void Awake() { baseScale_ = transform()->localScale(); }
    void OnSpawned();

    engine::Vector3 baseScale_;
};

}  // namespace game
