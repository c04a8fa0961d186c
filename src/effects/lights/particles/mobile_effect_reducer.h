#pragma once

#include "engine/object/behaviour.h"

namespace engine {
class Camera;
}

namespace game {

/// On phones, thins effects out when the scene starts, or leaves them away. While it is on, the
/// main camera has its `requiresColorTexture`, for those that bend what stands behind them.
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
    void OnEnable();
    void OnDisable();

    engine::Ref<engine::Camera> camera_;
    bool hadColorTexture_ = false;
};

}  // namespace game
