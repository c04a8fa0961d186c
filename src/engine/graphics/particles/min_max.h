#pragma once

#include "engine/math/gradient.h"

namespace engine {

class ContentNode;
class ContentReader;

/// A number that is the same for all particles, or that each draws for itself.
/// Content writes `3` or `[2, 4]`.
struct MinMaxCurve {
    enum class Mode { Constant = 0, TwoConstants = 3 };

    MinMaxCurve(float constant) : constantMin(constant), constantMax(constant) {}
    MinMaxCurve(float min, float max)
        : mode(Mode::TwoConstants), constantMin(min), constantMax(max) {}

    Mode mode = Mode::Constant;
    float constantMin;
    /// The constant itself, when there is one.
    float constantMax;

    /// `random` is from 0 to 1.
    float Evaluate(float random) const {
        return mode == Mode::Constant ? constantMax
                                      : constantMin + (constantMax - constantMin) * random;
    }
};

/// A color that is the same for all particles, or that each draws from a gradient.
/// Content writes `"#ffcc88"` or `[[0, "#ffcc88"], [1, "#ff8844"]]`.
struct MinMaxGradient {
    enum class Mode { Color = 0, RandomColor = 4 };

    MinMaxGradient(const Color& color) : color(color) {}
    explicit MinMaxGradient(Gradient gradient)
        : mode(Mode::RandomColor), gradient(std::move(gradient)) {}

    Mode mode = Mode::Color;
    Color color;
    Gradient gradient;

    Color Evaluate(float random) const {
        return mode == Mode::Color ? color : gradient.Evaluate(random);
    }
};

void ReadValue(MinMaxCurve& value, const ContentNode& node, ContentReader& reader);
void ReadValue(MinMaxGradient& value, const ContentNode& node, ContentReader& reader);

}  // namespace engine
