#pragma once

#include "engine/math/vector.h"
#include "engine/object/ref.h"

namespace engine {

class Texture2D;

enum class CursorLockMode { None, Locked };

/// How the system shows the pointer over the game. The window follows these in each frame.
class Cursor {
public:
    static bool visible();
    static void SetVisible(bool visible);

    /// A locked pointer stays in the middle; only its movements are told.
    static CursorLockMode lockState();
    static void SetLockState(CursorLockMode lockState);

    /// Null stands for the system's own arrow. The hotspot, the pixel of the texture that points,
    /// counts from the top left.
    static void SetCursor(Ref<Texture2D> texture, Vector2 hotspot, float scale = 1.0f);
    static Ref<Texture2D> texture();
    static Vector2 hotspot();
    static float scale();
};

}  // namespace engine
