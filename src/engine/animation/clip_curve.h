#pragma once

#include <cstdint>
#include <vector>

#include "engine/math/vector.h"

namespace engine {

/// How the numbers of one property run over time, up to four at once: as an `AnimationCurve` does,
/// but laid out to be read in every frame by many.
class ClipCurve {
public:
    struct Key {
        float time = 0.0f;
        Vector4 value;
        Vector4 inSlope;
        Vector4 outSlope;
    };

    ClipCurve() = default;
    /// In order of time, at least one.
    explicit ClipCurve(const std::vector<Key>& keys);
    /// Keeps each value until the next key.
    static ClipCurve Steps(const std::vector<Key>& keys);
    /// From keys in degrees, any number of turns: its numbers are quaternions.
    static ClipCurve Rotation(const std::vector<Key>& keys);

    /// `piece` is where the caller found its last value; 0 at first.
    Vector4 Evaluate(float time, uint32_t& piece) const {
        while (piece + 1 < pieces_.size() && time >= pieces_[piece + 1].start) ++piece;
        while (piece > 0 && time < pieces_[piece].start) --piece;
        return pieces_[piece].At(time);
    }

private:
    /// From its start to that of the next one the curve is a polynomial in the time since then.
    struct Piece {
        float start;
        Vector4 constant;
        Vector4 linear;
        Vector4 square;
        Vector4 cube;

        Vector4 At(float time) const {
            const float t = std::max(time - start, 0.0f);
            return ((cube * t + square) * t + linear) * t + constant;
        }
    };

    std::vector<Piece> pieces_;
};

}  // namespace engine
