#include "effects/spawners/movers/material_animators.h"

#include "effects/spawners/names.h"
#include "engine/base/time.h"
#include "engine/graphics/renderer.h"
#include "engine/object/describe.h"

namespace game {

using engine::Time;
using engine::Mathf::Clamp01;

void MaterialAnimator::Begin() {
    const auto renderer = GetComponent<engine::Renderer>();
    if (!renderer) return;
    if (material) renderer->SetMaterial(material);
    instance_ = renderer->material();
}

void MaterialAnimator::Show(float value) {
    if (instance_) instance_->SetFloat(dissolveProperty, value);
}

void MaterialRamp::Update() {
    timer_ += Time::deltaTime();
    if (timer_ > holdTime) {
        value_ = Clamp01(value_ + rate_);
        rate_ += (rampSpeed - rate_) * Clamp01(Time::deltaTime() / 50.0f);
        if (value_ >= 1.0f) Destroy(gameObject());
    }
    Show(value_);
}

void MaterialFader::SetLifetime(float seconds, bool disable) {
    lifetime = disable ? 0.0f : seconds + 1.0f;
}

void MaterialFader::Begin() {
    MaterialAnimator::Begin();
    value_ = holdTime > 0.0f ? 1.0f : 0.0f;
    if (lifetime > 0.0f) Show(value_);
}

void MaterialFader::Update() {
    if (lifetime <= 0.0f) return;
    timer_ += Time::deltaTime();
    const float rate = timer_ > lifetime ? riseRate : -fallRate;
    value_ = timer_ <= holdTime ? 1.0f : Clamp01(value_ + Time::deltaTime() * rate);
    if (value_ >= 1.0f && timer_ > lifetime) Destroy(gameObject());
    Show(value_);
}

void MaterialAnimator::Describe(engine::Type<MaterialAnimator>& type) {
    type.Base<Behaviour>();
    type.Field("material", &MaterialAnimator::material);
    type.OnAwake(&MaterialAnimator::Begin);
    type.OnStart(&MaterialAnimator::Begin);
}

void MaterialRamp::Describe(engine::Type<MaterialRamp>& type) {
    type.Base<MaterialAnimator>();
    type.Field("holdTime", &MaterialRamp::holdTime);
    type.Field("rampSpeed", &MaterialRamp::rampSpeed);
    type.OnUpdate(&MaterialRamp::Update);
}

void MaterialFader::Describe(engine::Type<MaterialFader>& type) {
    type.Base<MaterialAnimator>();
    type.Field("holdTime", &MaterialFader::holdTime);
    type.Field("lifetime", &MaterialFader::lifetime);
    type.Field("fallRate", &MaterialFader::fallRate);
    type.Field("riseRate", &MaterialFader::riseRate);
    type.OnAwake(&MaterialFader::Begin);
    type.OnStart(&MaterialFader::Begin);
    type.OnUpdate(&MaterialFader::Update);
}

}  // namespace game
