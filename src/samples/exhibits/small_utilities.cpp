#include "samples/exhibits/small_utilities.h"

#include "engine/app/screen.h"
#include "engine/base/time.h"
#include "engine/graphics/renderer.h"
#include "engine/object/describe.h"

namespace game {

void CurveSwing::Start() {
    baseRotation_ = transform()->localRotation();
    Restart();
}

void CurveSwing::Update() {
    // Without a period it stays where the curve begins.
    if (period > 0.0f) {
        time_ = engine::Mathf::Repeat(time_ + engine::Time::deltaTime(), period);
    }
    const float share = period > 0.0f ? time_ / period : 0.0f;
    const auto swing = engine::Quaternion::AngleAxis(angle * curve.Evaluate(share), axis);
    transform()->SetLocalRotation(swing * baseRotation_);
}

void CurveSwing::Describe(engine::Type<CurveSwing>& type) {
    type.Base<Behaviour>();
    type.Field("angle", &CurveSwing::angle);
    type.Field("curve", &CurveSwing::curve);
    type.Field("period", &CurveSwing::period);
    type.Field("startTime", &CurveSwing::startTime);
    type.Field("axis", &CurveSwing::axis);
    type.OnStart(&CurveSwing::Start);
    type.OnUpdate(&CurveSwing::Update);
}

void FrameRotator::Describe(engine::Type<FrameRotator>& type) {
    type.Base<Behaviour>();
    type.Field("eulerPerFrame", &FrameRotator::eulerPerFrame);
    type.OnUpdate(&FrameRotator::Update);
}

void RendererSortingOrder::Start() {
    GetComponent<engine::Renderer>()->sortingOrder = sortingOrder;
}

void RendererSortingOrder::Describe(engine::Type<RendererSortingOrder>& type) {
    type.Base<Behaviour>();
    type.Field("sortingOrder", &RendererSortingOrder::sortingOrder);
    type.OnStart(&RendererSortingOrder::Start);
}

void ScreenSizedRenderTexture::Resize() {
    if (!texture) return;
    if (matchScreen) size = {engine::Screen::width(), engine::Screen::height()};
    texture->SetWidth(size.x);
    texture->SetHeight(size.y);
}

void ScreenSizedRenderTexture::Update() {
    // A change of the width alone leaves it.
    if (matchScreen && texture && texture->height() != engine::Screen::height()) Resize();
}

void ScreenSizedRenderTexture::Describe(engine::Type<ScreenSizedRenderTexture>& type) {
    type.Base<Behaviour>();
    type.Field("texture", &ScreenSizedRenderTexture::texture);
    type.Field("size", &ScreenSizedRenderTexture::size);
    type.Field("matchScreen", &ScreenSizedRenderTexture::matchScreen);
    type.OnStart(&ScreenSizedRenderTexture::Resize);
    type.OnUpdate(&ScreenSizedRenderTexture::Update);
}

}  // namespace game
