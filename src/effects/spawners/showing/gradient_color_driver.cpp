#include "effects/spawners/showing/gradient_color_driver.h"

#include "effects/spawners/names.h"
#include "engine/graphics/renderer.h"
#include "engine/object/describe.h"

namespace game {

void GradientColorDriver::Apply() {
    if (!swatch) return;
    const engine::Color color = gradient.Evaluate(time);
    swatch->SetColor(color);
    if (!applyToRenderers || !root) return;
    for (const auto& renderer : root->GetComponentsInChildren<engine::Renderer>(true)) {
        for (const auto& material : renderer->materials()) {
            for (const char* property : tintProperties) {
                if (material) material->SetColor(property, color);
            }
        }
    }
}

void GradientColorDriver::Describe(engine::Type<GradientColorDriver>& type) {
    type.Base<Behaviour>();
    type.Field("gradient", &GradientColorDriver::gradient);
    type.Field("time", &GradientColorDriver::time);
    type.Field("swatch", &GradientColorDriver::swatch);
    type.Field("root", &GradientColorDriver::root);
    type.Field("applyToRenderers", &GradientColorDriver::applyToRenderers);
    type.OnUpdate(&GradientColorDriver::Apply);
    type.Method("SetTime", &GradientColorDriver::SetTime);
    type.Method("SetApplyToRenderers", &GradientColorDriver::SetApplyToRenderers);
}

}  // namespace game
