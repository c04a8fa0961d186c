#include "engine/platform/surface.h"

#include <cstring>

#include "engine/graphics/assets/texture.h"

namespace engine {

Surface MakeSurface(int width, int height) {
    const int bits = 8 * static_cast<int>(sizeof(Color32));
    return {SDL_CreateRGBSurfaceWithFormat(0, width, height, bits, SDL_PIXELFORMAT_RGBA32),
            &SDL_FreeSurface};
}

Surface MakeSurface(const Texture2D& texture) {
    Surface surface = MakeSurface(texture.width(), texture.height());
    if (!surface) return surface;
    // SDL's first row is at the top, the texture's is at the bottom.
    for (int y = 0; y < texture.height(); ++y) {
        auto* row = static_cast<uint8_t*>(surface->pixels) + y * surface->pitch;
        for (int x = 0; x < texture.width(); ++x) {
            const auto pixel = static_cast<Color32>(texture.GetPixel(x, texture.height() - 1 - y));
            std::memcpy(row + x * sizeof(pixel), &pixel, sizeof(pixel));
        }
    }
    return surface;
}

}  // namespace engine
