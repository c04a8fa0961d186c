#pragma once

#include "engine/object/behaviour.h"

namespace game {

/// On phones, thins effects out when the scene starts, or leaves them away.
class MobileEffectReducer : public engine::Behaviour {
public:
    /// Each with a `ParticleSystem`.
    std::vector<engine::Ref<engine::GameObject>> effectObjects;
    /// How many of their particles stay.
    float particleFactor = 1.0f;
    bool disableOnMobile = false;

    /// Numbers of 1 and less stay as they are. A system that doesn't emit by itself is the last
    /// that it looks at.
    void ScaleParticles(float factor);

    static void Describe(engine::Type<MobileEffectReducer>& type);

private:
    void Start();
};

}  // namespace game
