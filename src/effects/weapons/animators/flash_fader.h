#pragma once

#include "engine/graphics/renderer.h"

namespace game {

/// A flash that spins, grows while it lights up, and goes out. Its renderer's material has a
/// `strength`, from 0 to 1.
class FlashFader : public engine::Behaviour {
public:
    /// Seconds after which it lights up, and goes out.
    float riseDelay = 0.0f;
    float fallDelay = 0.0f;
    /// It begins at 1.
    engine::Vector3 targetScale;
    /// These are the share of the way left that it goes in a second.
    float growSpeed = 0.0f;
    float riseSpeed = 0.0f;
    float fallSpeed = 0.0f;
    /// Degrees a second.
    float spinSpeed = 0.0f;

    static void Describe(engine::Type<FlashFader>& type);

private:
    void Awake();
    void OnSpawned();
    void Update();

    engine::Ref<engine::Material> material_;
    /// Seconds since it was used, if it ever was.
    float age_ = engine::Mathf::Infinity;
    /// Goes on from its last use.
    float value_ = 0.0f;
};

}  // namespace game
