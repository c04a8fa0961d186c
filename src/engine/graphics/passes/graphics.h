#pragma once

#include <deque>

#include "engine/graphics/assets/mesh.h"
#include "engine/graphics/passes/command_buffer.h"
#include "engine/object/type.h"

namespace engine {

/// A component beside a camera changes what that shows: it gets the light that the camera has
/// caught, with what others have made of it, and fills the second texture, which is as large.
///
///     void Mine::RenderImage(const Ref<RenderTexture>& from, const Ref<RenderTexture>& to) {
///         Graphics::Blit(from, to, material);
///     }
struct RenderImageCallback : Callback<const Ref<RenderTexture>&, const Ref<RenderTexture>&> {};

class Graphics {
public:
    /// Has a window take several frames, with a little work in each, until all is ready that
    /// cameras and canvases show for the first time. Until then the screen is black but for its
    /// uppermost canvas, and `isReady` false. Without a window it always is ready.
    static void Prepare();
    static bool isReady();

    /// Shows a mesh at this place to all cameras that show the layer, in this frame alone.
    static void DrawMesh(const Ref<Mesh>& mesh, const Matrix4x4& localToWorld,
                         const Ref<Material>& material, int layer);

    // The others draw at once, wherever they are called.

    /// Where `GL` draws; null for the screen.
    static void SetRenderTarget(const Ref<RenderTexture>& target);

    /// As `CommandBuffer::Blit`.
    static void Blit(const Ref<Texture>& source, const Ref<RenderTexture>& destination,
                     const Ref<Material>& material = nullptr, int pass = 0);

    struct DrawnMesh {
        Ref<Mesh> mesh;
        Matrix4x4 localToWorld;
        Ref<Material> material;
        int layer;
        /// In the world.
        Bounds bounds;
    };
    /// Those of this frame. Each stays at its place while others come: pictures refer to it.
    static std::deque<DrawnMesh>& drawnMeshes();
    /// All cameras have drawn. They may do so again before the next frame, as for a shot.
    static void EndFrame();
};

}  // namespace engine
