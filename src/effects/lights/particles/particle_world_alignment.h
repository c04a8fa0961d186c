#pragma once

#include "engine/object/behaviour.h"

namespace game {

/// Aligns the particles of its object's particle system to the world's axes instead of the camera.
class ParticleWorldAlignment : public engine::Behaviour {
public:
    static void Describe(engine::Type<ParticleWorldAlignment>& type);

private:
    void Start();
};

}  // namespace game
