#pragma once

#include "engine/graphics/renderer.h"
#include "engine/physics/rigidbody.h"

namespace game {

/// A wheel that the up and down arrow keys spin. Its material gets the angular speed about the
/// world's x axis as the property `spin`: in radians per second, divided by -100 and clamped to
/// -0.25 to 0.25.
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
