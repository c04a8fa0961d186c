#pragma once

#include <SDL.h>

#include "engine/math/vector.h"
#include "engine/object/ref.h"

namespace engine {

class Texture2D;

/// The system's pointer over the window, as `Cursor` wants it.
class SystemCursor {
public:
    /// `enlargement` is that of the game's picture in the window.
    void Follow(float enlargement);

private:
    Ref<Texture2D> texture_;
    Vector2 hotspot_;
    float scale_ = 1.0f;
    /// SDL frees the last one when it ends.
    SDL_Cursor* cursor_ = nullptr;
};

}  // namespace engine
