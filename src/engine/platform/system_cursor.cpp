#include "engine/platform/system_cursor.h"

#include "engine/app/cursor.h"
#include "engine/graphics/texture.h"

namespace engine {

namespace {

SDL_Cursor* MakeCursor(const Texture2D& texture, Vector2 hotspot) {
    std::vector<Color32> pixels;
    for (int y = texture.height() - 1; y >= 0; --y) {
        for (int x = 0; x < texture.width(); ++x) {
            pixels.push_back(static_cast<Color32>(texture.GetPixel(x, y)));
        }
    }
    auto* surface = SDL_CreateRGBSurfaceWithFormatFrom(
        pixels.data(), texture.width(), texture.height(), 32,
        texture.width() * static_cast<int>(sizeof(Color32)), SDL_PIXELFORMAT_RGBA32);
    auto* cursor =
        SDL_CreateColorCursor(surface, static_cast<int>(hotspot.x), static_cast<int>(hotspot.y));
    SDL_FreeSurface(surface);
    return cursor;
}

}  // namespace

void SystemCursor::Follow() {
    SDL_ShowCursor(Cursor::visible() ? SDL_ENABLE : SDL_DISABLE);
    SDL_SetRelativeMouseMode(Cursor::lockState() == CursorLockMode::Locked ? SDL_TRUE : SDL_FALSE);

    auto texture = Cursor::texture();
    if (texture == texture_ && Cursor::hotspot() == hotspot_) return;
    texture_ = texture;
    hotspot_ = Cursor::hotspot();
    auto* last = std::exchange(cursor_, texture ? MakeCursor(*texture, hotspot_) : nullptr);
    SDL_SetCursor(cursor_ ? cursor_ : SDL_GetDefaultCursor());
    SDL_FreeCursor(last);
}

}  // namespace engine
