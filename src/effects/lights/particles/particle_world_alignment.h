#pragma once

#include "engine/object/behaviour.h"

namespace game {

/// Has the particles beside it lie along the axes of the world in place of facing the camera.
class ParticleWorldAlignment : public engine::Behaviour {
public:
    static void Describe(engine::Type<ParticleWorldAlignment>& type);

private:
    void Start();
};

}  // namespace game
