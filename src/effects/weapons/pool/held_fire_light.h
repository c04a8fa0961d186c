#pragma once

#include "engine/graphics/light.h"
#include "engine/particles/particle_system.h"

namespace game {

/// Ends the effect of a weapon that fires continuously, when the left mouse button is released: the
/// particles stop and the light fades out. A second later, the effect returns to the shared
/// `EffectPool`.
class HeldFireLight : public engine::Behaviour {
public:
    engine::Ref<engine::Light> glowLight;
    /// Particle system that stops together with the one of this object; may be null.
    engine::Ref<engine::ParticleSystem> extraParticles;

    static void Describe(engine::Type<HeldFireLight>& type);

private:
    enum class Fade { None, In, Out };

    void OnSpawned();
    void LateUpdate();
    void Release();

    Fade fade_ = Fade::None;
    bool released_ = false;
    int timerId_ = 0;
};

}  // namespace game
