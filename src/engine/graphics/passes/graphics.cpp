#include "engine/graphics/passes/graphics.h"

#include "engine/base/state.h"
#include "engine/base/time.h"
#include "engine/graphics/passes/gl.h"
#include "engine/graphics/picture/graphics_backend.h"
#include "engine/graphics/renderer.h"

namespace engine {

namespace {

struct DrawnMeshes {
    std::deque<Graphics::DrawnMesh> list;
    /// Number of the frame in which the cameras drew these meshes; `nullopt` before they have
    /// drawn.
    std::optional<int> shownInFrame;
};

}  // namespace

void Graphics::Prepare() { GraphicsBackend::current().Prepare(); }
bool Graphics::isReady() { return GraphicsBackend::current().isReady(); }

std::deque<Graphics::DrawnMesh>& Graphics::drawnMeshes() {
    auto& [list, shownInFrame] = State<DrawnMeshes>();
    if (shownInFrame && shownInFrame != Time::frameCount()) {
        list.clear();
        shownInFrame.reset();
    }
    return list;
}

void Graphics::EndFrame() { State<DrawnMeshes>().shownInFrame = Time::frameCount(); }

void Graphics::DrawMesh(const Ref<Mesh>& mesh, const Matrix4x4& localToWorld,
                        const Ref<Material>& material, int layer) {
    drawnMeshes().push_back(
        {mesh, localToWorld, material, layer, Renderer::Transformed(mesh->bounds(), localToWorld)});
}

void Graphics::SetRenderTarget(const Ref<RenderTexture>& target) { GL::SetTarget(target); }

void Graphics::Blit(const Ref<Texture>& source, const Ref<RenderTexture>& destination,
                    const Ref<Material>& material, int pass) {
    auto& commands = State<CommandBuffer>();
    commands.Clear();
    commands.Blit(source, destination, material, pass);
    GraphicsBackend::current().Run(commands);
}

}  // namespace engine
