#include "rendering/visuals/hierarchy_tint_setter.h"

#include "engine/graphics/renderer.h"

namespace game {

void HierarchyTintSetter::Tint() {
    for (const auto& renderer : GetComponentsInChildren<engine::Renderer>()) {
        const auto material = renderer->material();
        if (!material) continue;
        material->SetColor("color", engine::Color::HSVToRGB(0.0f, 0.9f, 1.0f));
        material->SetColor("emission", engine::Color::HSVToRGB(0.0f, 0.8f, 1.0f));
    }
}

void HierarchyTintSetter::Describe(engine::Type<HierarchyTintSetter>& type) {
    type.Base<Behaviour>();
    type.OnEnable(&HierarchyTintSetter::Tint);
    // Color again in `Start`, since child objects may have been added after `OnEnable`.
    type.OnStart(&HierarchyTintSetter::Tint);
}

}  // namespace game
