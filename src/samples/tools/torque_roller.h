#pragma once

#include "engine/graphics/renderer.h"
#include "engine/physics/rigidbody.h"

namespace game {

/// A wheel that the up and down arrow keys spin. Its speed, in hundreds of radians per second and
/// clamped to -0.25 to 0.25, is the property `spin` of its material.
class TorqueRoller : public engine::Behaviour {
public:
    /// Angular acceleration while a key is held, in radians per second squared.
    float torque = 0.0f;
    engine::Ref<engine::Renderer> wheelRenderer;

    static void Describe(engine::Type<TorqueRoller>& type);

private:
    void Start();
    void FixedUpdate();
    void Update();

    engine::Ref<engine::Rigidbody> body_;
};

}  // namespace game
