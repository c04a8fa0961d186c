#pragma once

#include "engine/graphics/assets/texture.h"
#include "engine/graphics/opengl/asset_cache.h"
#include "engine/graphics/opengl/owned.h"
#include "engine/graphics/opengl/recipe.h"

namespace engine::opengl {

class LightBuffer;

/// The device's copies of textures.
class Textures {
public:
    Textures();

    /// With all that has changed since the last call; plain white for null.
    GLuint Get(const Texture* texture);
    /// To draw into it.
    GLuint GetFramebuffer(const RenderTexture& texture);
    /// The texture takes the light that was drawn there, without a copy: the buffer gets the one
    /// that it held. They are of one size.
    void Take(const RenderTexture& texture, LightBuffer& buffer);
    /// Adds which texture it is, and which of its contents.
    void Describe(const Texture* texture, Recipe& recipe);

    void Sweep() { kept_.Sweep(); }
    /// All but those that are drawn into come anew when they are next asked for.
    void Forget();

private:
    struct Kept {
        TextureObject object;
        /// Of a texture that is drawn into.
        std::optional<Framebuffer> framebuffer;
        int width = 0;
        int height = 0;
        std::optional<TextureWrapMode> wrapMode;
        std::optional<FilterMode> filterMode;
        /// Counts what gave it another look: what was written or drawn into it.
        int changes = 0;
    };

    static void Upload(const Texture2D& texture, Kept& kept);
    static void Prepare(const RenderTexture& texture, Kept& kept);
    static void SetSampling(const Texture& texture, bool hasMipmaps, Kept& kept);

    AssetCache<Kept> kept_;
    TextureObject white_;
};

}  // namespace engine::opengl
