#pragma once

#include <vector>

#include "engine/math/color.h"

namespace engine {

/// Colors and, apart from them, opacities over a time of 0..1. White at first.
class Gradient {
public:
    struct ColorKey {
        Color color;  ///< its alpha doesn't count
        float time = 0.0f;
    };
    struct AlphaKey {
        float alpha = 1.0f;
        float time = 0.0f;
    };

    /// In order of time.
    const std::vector<ColorKey>& colorKeys() const { return colorKeys_; }
    const std::vector<AlphaKey>& alphaKeys() const { return alphaKeys_; }

    /// A side without keys is white, or opaque.
    void SetKeys(std::vector<ColorKey> colorKeys, std::vector<AlphaKey> alphaKeys);

    /// Outside the keys it keeps what the nearest one says.
    Color Evaluate(float time) const;

private:
    std::vector<ColorKey> colorKeys_{{Color::white, 0.0f}, {Color::white, 1.0f}};
    std::vector<AlphaKey> alphaKeys_{{1.0f, 0.0f}, {1.0f, 1.0f}};
};

}  // namespace engine
