#include "samples/tools/renderer_matrix_binder.h"

#include "engine/graphics/mesh_renderer.h"
#include "engine/object/describe.h"

namespace game {

using engine::Matrix4x4;

void RendererMatrixBinder::ApplyMatrices() {
    for (const auto& target : targets) {
        if (!target) continue;
        Matrix4x4 matrix = transform()->localToWorldMatrix();
        const auto* skinned = dynamic_cast<const engine::SkinnedMeshRenderer*>(target.Get());
        if (relativeToRootBone && skinned && skinned->rootBone) {
            matrix = skinned->rootBone->localToWorldMatrix() * matrix;
        }
        // Keep all other shader values of the renderer.
        engine::MaterialPropertyBlock values;
        target->GetPropertyBlock(values);
        values.SetMatrix(matrixProperty, matrix);
        target->SetPropertyBlock(values);
    }
}

void RendererMatrixBinder::Describe(engine::Type<RendererMatrixBinder>& type) {
    type.Base<Behaviour>();
    type.Field("matrixProperty", &RendererMatrixBinder::matrixProperty);
    type.Field("targets", &RendererMatrixBinder::targets);
    type.Field("relativeToRootBone", &RendererMatrixBinder::relativeToRootBone);
    type.OnEnable(&RendererMatrixBinder::ApplyMatrices);
    type.OnLateUpdate(&RendererMatrixBinder::ApplyMatrices);
}

}  // namespace game
