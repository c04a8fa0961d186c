#include "engine/content/types.h"

#include "rendering/material_color.h"
#include "rendering/renderer_tint.h"

namespace game {

static const engine::TypeList rendering([] {
    engine::Types::Add<MaterialColor>();
    engine::Types::Add<RendererTint>();
});

}  // namespace game
