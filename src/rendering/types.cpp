#include "engine/content/types.h"

#include "rendering/material_colour.h"
#include "rendering/renderer_tint.h"

namespace game {

static const engine::TypeList rendering([] {
    engine::Types::Add<MaterialColour>();
    engine::Types::Add<RendererTint>();
});

}  // namespace game
