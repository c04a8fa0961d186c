#pragma once

#include <memory>

#include "engine/math/gradient.h"

namespace engine {

class AnimationCurve;
class ContentNode;
class ContentReader;

/// A number for particles: a constant, a curve over time, or a random value between two constants
/// or two curves. In content: `3` or `[2, 4]`, a curve `[[0, 1], [1, 3]]`, or a list of two curves.
struct MinMaxCurve {
    enum class Mode { Constant = 0, Curve = 1, TwoCurves = 2, TwoConstants = 3 };

    MinMaxCurve(float constant) : constantMin(constant), constantMax(constant) {}
    MinMaxCurve(float min, float max)
        : mode(Mode::TwoConstants), constantMin(min), constantMax(max) {}
    explicit MinMaxCurve(AnimationCurve curve);
    MinMaxCurve(AnimationCurve min, AnimationCurve max);

    Mode mode = Mode::Constant;
    float constantMin;
    /// The larger number; in mode `Constant`, the only one.
    float constantMax;

    /// Returns the value. `random`, from 0 to 1, chooses between the smaller and the larger number
    /// or curve. `time`, also from 0 to 1, is the position on a curve: the particle's age for
    /// values that change over its lifetime, else the system's time as a fraction of `duration`.
    float Evaluate(float random, float time = 0.0f) const {
        if (isCurve()) return EvaluateCurves(random, time);
        return mode == Mode::Constant ? constantMax
                                      : constantMin + (constantMax - constantMin) * random;
    }
    bool isCurve() const { return mode == Mode::Curve || mode == Mode::TwoCurves; }

private:
    struct Curves;

    float EvaluateCurves(float random, float time) const;

    /// The curves are never changed, so that copies can share them.
    std::shared_ptr<const Curves> curves_;
};

/// A color for particles: always the same, or chosen at random from a gradient. In content:
/// `"#ffcc88"` or `[[0, "#ffcc88"], [1, "#ff8844"]]`.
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
