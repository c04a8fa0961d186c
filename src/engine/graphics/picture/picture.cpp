#include "engine/graphics/picture/picture.h"

namespace engine {

const PropertyValue* MeshDraw::Find(PropertyName name) const {
    for (const Renderer::Block& block : {slotBlock, rendererBlock}) {
        const PropertyValue* value = block ? block->Find(name) : nullptr;
        if (value) return value;
    }
    if (const PropertyValue* value = material->Find(name)) return value;
    if (const PropertyValue* value = Shader::globals().Find(name)) return value;
    return shader()->defaults().Find(name);
}

const Shader* MeshDraw::shader() const {
    if (replacement) return replacement.Get();
    return material ? material->shader().Get() : nullptr;
}

bool MeshDraw::LooksLike(const MeshDraw& other) const {
    return mesh == other.mesh && subMesh == other.subMesh && material == other.material &&
           texture == other.texture && slotBlock == other.slotBlock &&
           rendererBlock == other.rendererBlock;
}

}  // namespace engine
