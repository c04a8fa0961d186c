#pragma once

#include "engine/graphics/light.h"
#include "engine/particles/particle_system.h"

namespace game {

/// For what lasts as long as one fires. When the fire button goes up, its particles die out, its
/// light fades, and a second later it returns to the shared pool.
class HeldFireLight : public engine::Behaviour {
public:
    engine::Ref<engine::Light> glowLight;
    /// Stopped together with the system beside this, if there is one. Either may be null.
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
