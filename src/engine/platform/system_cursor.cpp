#include "engine/platform/system_cursor.h"

#include "engine/app/cursor.h"
#include "engine/graphics/assets/texture.h"
#include "engine/math/mathf.h"
#include "engine/platform/surface.h"

namespace engine {

namespace {

SDL_Cursor* MakeCursor(const Texture2D& texture, Vector2 hotspot, float scale) {
    const Surface drawn = MakeSurface(texture);
    const Surface shown = MakeSurface(std::max(Mathf::RoundToInt(texture.width() * scale), 1),
                                      std::max(Mathf::RoundToInt(texture.height() * scale), 1));
    if (!drawn || !shown) return nullptr;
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
