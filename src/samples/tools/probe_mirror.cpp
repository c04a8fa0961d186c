#include "samples/tools/probe_mirror.h"

#include "engine/graphics/camera.h"
#include "engine/object/describe.h"

namespace game {

void ProbeMirror::Start() {
    probe_ = GetComponent<engine::ReflectionProbe>();
    if (auto camera = engine::Camera::main()) {
        cameraTransform_ = camera->transform();
    }
}

void ProbeMirror::Update() {
    if (!probe_ || !cameraTransform_) return;
    const engine::Vector3 position = cameraTransform_->position();
    transform()->SetPosition({position.x, -position.y, position.z});
    if (renderEveryFrame) probe_->RenderProbe();
}

void ProbeMirror::Describe(engine::Type<ProbeMirror>& type) {
    type.Base<Behaviour>();
    type.Field("renderEveryFrame", &ProbeMirror::renderEveryFrame);
    type.OnStart(&ProbeMirror::Start);
    type.OnUpdate(&ProbeMirror::Update);
}

}  // namespace game
