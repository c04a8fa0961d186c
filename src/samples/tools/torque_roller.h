#pragma once

#include "engine/graphics/renderer.h"
#include "engine/physics/rigidbody.h"

namespace game {

/// A wheel that the arrows up and down spin. Its material is told how fast it turns, from -0.25 to
/// 0.25, by the name `spin`.
class TorqueRoller : public engine::Behaviour {
public:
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
