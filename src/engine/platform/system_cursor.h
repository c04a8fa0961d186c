#pragma once

#include <SDL.h>

#include "engine/math/vector.h"
#include "engine/object/ref.h"

namespace engine {

class Texture2D;

/// Applies the settings of `Cursor` to the system's mouse pointer.
class SystemCursor {
public:
    /// Updates the system's pointer. Call this for each frame that is shown. `enlargement` is the
    /// factor by which the window enlarges the game's image.
    void Follow(float enlargement);

private:
    Ref<Texture2D> texture_;
    Vector2 hotspot_;
    float scale_ = 1.0f;
    /// The pointer made from `texture_`; null for the system's arrow. SDL frees the last pointer
    /// when it shuts down.
    SDL_Cursor* cursor_ = nullptr;
};

}  // namespace engine
