#include "engine/graphics/projector.h"

#include "engine/graphics/frustum.h"
#include "engine/graphics/picture.h"
#include "engine/object/describe.h"

namespace engine {

Matrix4x4 Projector::worldToProjector() const {
    const Matrix4x4 boxToWorld =
        transform()->localToWorldMatrix() *
        Matrix4x4::TRS({-size.x / 2.0f, -size.y / 2.0f, 0.0f}, Quaternion::identity, size);
    return boxToWorld.Inverse();
}

void Projector::Describe(Type<Projector>& type) {
    type.Base<Renderer>();
    type.Field("size", &Projector::size);
    type.On<ShowCallback>(&Projector::Enlist<Projector>);
    type.On<HideCallback>(&Projector::Delist<Projector>);
}

void CameraPicture::TakeProjections(size_t solidCount) {
    std::vector<MeshDraw> thrown;
    for (const Projector* projector : Running<Projector>()) {
        const auto material = projector->sharedMaterial();
        if (projector->isLeftOut || !material || !material->shader()) continue;
        const Matrix4x4 worldToProjector = projector->worldToProjector();
        // The same box as pictures have: from -1 to 1.
        const Frustum box(Matrix4x4::TRS(-Vector3::one, Quaternion::identity, Vector3::one * 2.0f) *
                          worldToProjector);
        auto values = std::make_shared<MaterialPropertyBlock>();
        values->SetMatrix("worldToProjector", worldToProjector);
        for (size_t i = 0; i < solidCount; ++i) {
            if (!box.Touches(*seen_[i].bounds)) continue;
            thrown.push_back({seen_[i].Place(), material, nullptr, values, projector->block()});
        }
    }
    draws.insert(draws.begin() + static_cast<ptrdiff_t>(solidCount), thrown.begin(), thrown.end());
}

}  // namespace engine
