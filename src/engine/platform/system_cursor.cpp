#include "engine/platform/system_cursor.h"

#include <cstring>

#include "engine/app/cursor.h"
#include "engine/graphics/assets/texture.h"
#include "engine/math/mathf.h"

namespace engine {

namespace {

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

SDL_Cursor* MakeCursor(const Texture2D& texture, Vector2 hotspot, float scale) {
    const auto makeSurface = [](int width, int height) {
        const int bits = 8 * static_cast<int>(sizeof(Color32));
        return Surface(
            SDL_CreateRGBSurfaceWithFormat(0, width, height, bits, SDL_PIXELFORMAT_RGBA32),
            &SDL_FreeSurface);
    };
    const Surface drawn = makeSurface(texture.width(), texture.height());
    const Surface shown = makeSurface(std::max(Mathf::RoundToInt(texture.width() * scale), 1),
                                      std::max(Mathf::RoundToInt(texture.height() * scale), 1));
    if (!drawn || !shown) return nullptr;
    for (int y = 0; y < texture.height(); ++y) {
        auto* row = static_cast<uint8_t*>(drawn->pixels) + y * drawn->pitch;
        for (int x = 0; x < texture.width(); ++x) {
            const auto pixel = static_cast<Color32>(texture.GetPixel(x, texture.height() - 1 - y));
            std::memcpy(row + x * sizeof(pixel), &pixel, sizeof(pixel));
        }
    }
    SDL_SoftStretchLinear(drawn.get(), nullptr, shown.get(), nullptr);
    return SDL_CreateColorCursor(shown.get(), Mathf::ToInt(hotspot.x * scale),
                                 Mathf::ToInt(hotspot.y * scale));
}

}  // namespace

void SystemCursor::Follow(float enlargement) {
    SDL_ShowCursor(Cursor::visible() ? SDL_ENABLE : SDL_DISABLE);
    SDL_SetRelativeMouseMode(Cursor::lockState() == CursorLockMode::Locked ? SDL_TRUE : SDL_FALSE);

    const auto wanted =
        std::tuple(Cursor::texture(), Cursor::hotspot(), Cursor::scale() * enlargement);
    if (wanted == std::tie(texture_, hotspot_, scale_)) return;
    std::tie(texture_, hotspot_, scale_) = wanted;
    auto* last =
        std::exchange(cursor_, texture_ ? MakeCursor(*texture_, hotspot_, scale_) : nullptr);
    SDL_SetCursor(cursor_ ? cursor_ : SDL_GetDefaultCursor());
    SDL_FreeCursor(last);
}

}  // namespace engine
