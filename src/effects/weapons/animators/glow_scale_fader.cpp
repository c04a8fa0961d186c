#include "effects/weapons/animators/glow_scale_fader.h"

#include "effects/weapons/pool/delayed_call_scheduler.h"
#include "effects/weapons/pool/effect_pool.h"
#include "engine/base/time.h"
#include "engine/object/describe.h"

namespace game {

using engine::Color;
using engine::Vector3;

void GlowScaleFader::Awake() {
    material_ = GetComponent<engine::Renderer>()->material();
    baseColor_ = material_->color();
}

void GlowScaleFader::Start() {
    if (loop) OnSpawned();
}

void GlowScaleFader::OnSpawned() {
    transform()->SetLocalScale(Vector3::zero);
    SetColor(baseColor_);
    running_ = true;
    fading_ = false;
    auto& scheduler = *DelayedCallScheduler::Instance();
    scheduler.Cancel(fadeTimerId_);
    fadeTimerId_ = scheduler.Schedule(
        this, fadeDelay, [this] { fading_ = true; }, 1);
}

void GlowScaleFader::OnDespawned() { DelayedCallScheduler::Instance()->Cancel(fadeTimerId_); }

void GlowScaleFader::Update() {
    if (!running_) return;
    const float seconds = engine::Time::deltaTime();
    transform()->SetLocalScale(
        Vector3::Lerp(transform()->localScale(), targetScale, seconds * growSpeed));
    if (!fading_) return;
    // Interpolate towards an alpha below 0, since the interpolation may never reach its target.
    SetColor(Color::Lerp(color_, {0, 0, 0, -0.1f}, seconds * fadeSpeed));
    if (color_.a > 0.0f) return;
    running_ = false;
    if (loop) OnSpawned();
}

void GlowScaleFader::SetColor(const Color& color) {
    color_ = color;
    material_->SetColor(color);
}

void GlowScaleFader::Describe(engine::Type<GlowScaleFader>& type) {
    type.Base<Behaviour>();
    type.Field("targetScale", &GlowScaleFader::targetScale);
    type.Field("growSpeed", &GlowScaleFader::growSpeed);
    type.Field("fadeSpeed", &GlowScaleFader::fadeSpeed);
    type.Field("fadeDelay", &GlowScaleFader::fadeDelay);
    type.Field("loop", &GlowScaleFader::loop);
    type.OnAwake(&GlowScaleFader::Awake);
    type.OnStart(&GlowScaleFader::Start);
    type.OnUpdate(&GlowScaleFader::Update);
    type.Method(spawnedMessage, &GlowScaleFader::OnSpawned);
    type.Method(despawnedMessage, &GlowScaleFader::OnDespawned);
}

}  // namespace game
