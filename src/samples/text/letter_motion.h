#pragma once

#include <span>

#include "engine/math/color.h"
#include "engine/math/vector.h"

namespace game {

/// How a letter moves in the plane of its text: it is scaled and turned about a point, then moved.
struct LetterMotion {
    engine::Vector3 center;
    float scale = 1.0f;
    /// The cosine and the sine of the angle.
    engine::Vector2 turn{1.0f, 0.0f};
    engine::Vector3 offset{};

    /// A positive angle turns against the clock.
    static engine::Vector2 Turn(float degrees);

    engine::Vector3 Move(const engine::Vector3& corner) const {
        const engine::Vector3 way = (corner - center) * scale;
        return center + offset +
               engine::Vector3{turn.x * way.x - turn.y * way.y, turn.y * way.x + turn.x * way.y,
                               way.z};
    }
    /// Both may be the same corners.
    void Move(std::span<const engine::Vector3, 4> from, std::span<engine::Vector3, 4> to) const {
        for (size_t i = 0; i < 4; ++i) to[i] = Move(from[i]);
    }
};

/// Halfway between the lower left and the upper right corner.
inline engine::Vector3 MiddleOf(std::span<const engine::Vector3, 4> corners) {
    return (corners[0] + corners[2]) / 2.0f;
}

/// An opaque one, from three draws of `Random`.
engine::Color32 RandomLetterColor();

}  // namespace game
