#include "engine/graphics/passes/graphics.h"

#include "engine/base/state.h"
#include "engine/graphics/graphics_backend.h"

namespace engine {

void Graphics::Blit(const Ref<Texture>& source, const Ref<RenderTexture>& destination,
                    const Ref<Material>& material, int pass) {
    auto& commands = State<CommandBuffer>();
    commands.Clear();
    commands.Blit(source, destination, material, pass);
    GraphicsBackend::current().Run(commands);
}

}  // namespace engine
