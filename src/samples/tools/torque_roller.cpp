#include "samples/tools/torque_roller.h"

#include "engine/input/input.h"
#include "engine/object/describe.h"

namespace game {

using engine::Input;
using engine::KeyCode;

void TorqueRoller::Start() {
    body_ = GetComponent<engine::Rigidbody>();
    if (body_) body_->maxAngularVelocity = 100.0f;
}

void TorqueRoller::FixedUpdate() {
    const float push = Input::GetKey(KeyCode::UpArrow)     ? -torque
                       : Input::GetKey(KeyCode::DownArrow) ? torque
                                                           : 0.0f;
    if (body_) body_->AddRelativeTorque({push, 0.0f, 0.0f}, engine::ForceMode::Acceleration);
}

void TorqueRoller::Update() {
    static const engine::PropertyName spin = "spin";
    auto material = wheelRenderer ? wheelRenderer->material() : nullptr;
    if (!material || !body_) return;
    material->SetFloat(spin,
                       engine::Mathf::Clamp(-body_->angularVelocity().x / 100.0f, -0.25f, 0.25f));
}

void TorqueRoller::Describe(engine::Type<TorqueRoller>& type) {
    type.Base<Behaviour>();
    type.Field("torque", &TorqueRoller::torque);
    type.Field("wheelRenderer", &TorqueRoller::wheelRenderer);
    type.OnStart(&TorqueRoller::Start);
    type.OnFixedUpdate(&TorqueRoller::FixedUpdate);
    type.OnUpdate(&TorqueRoller::Update);
}

}  // namespace game
