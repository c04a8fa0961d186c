#pragma once

#include "engine/math/color.h"
#include "engine/math/vector.h"

namespace engine {

/// Makes what one can't see visible, while one looks for a fault.
struct Debug {
    /// A thin line through the world, in all pictures of so many seconds; 0: of this frame.
    static void DrawLine(const Vector3& from, const Vector3& to, const Color& color = Color::white,
                         float seconds = 0.0f);
    /// Three circles round it.
    static void DrawSphere(const Vector3& center, float radius, const Color& color = Color::white,
                           float seconds = 0.0f);
};

}  // namespace engine
