#pragma once

#include "engine/graphics/passes/command_buffer.h"
#include "engine/object/type.h"

namespace engine {

/// A component beside a camera changes what that shows: it gets the light that the camera has
/// caught, with what others have made of it, and fills the second texture, which is as large.
///
///     void Mine::RenderImage(const Ref<RenderTexture>& source, const Ref<RenderTexture>&
///     destination) {
///         Graphics::Blit(source, destination, material);
///     }
struct RenderImageCallback : Callback<const Ref<RenderTexture>&, const Ref<RenderTexture>&> {};

/// Draws at once, wherever it is called.
class Graphics {
public:
    /// As `CommandBuffer::Blit`.
    static void Blit(const Ref<Texture>& source, const Ref<RenderTexture>& destination,
                     const Ref<Material>& material = nullptr, int pass = 0);
};

}  // namespace engine
