#include "engine/particles/min_max.h"

#include "engine/content/read.h"
#include "engine/math/curve.h"
#include "engine/math/vector.h"

namespace engine {

struct MinMaxCurve::Curves {
    AnimationCurve min;
    AnimationCurve max;
};

MinMaxCurve::MinMaxCurve(AnimationCurve curve) : MinMaxCurve(curve, curve) { mode = Mode::Curve; }

MinMaxCurve::MinMaxCurve(AnimationCurve min, AnimationCurve max)
    : mode(Mode::TwoCurves),
      constantMin(0.0f),
      constantMax(0.0f),
      curves_(std::make_shared<Curves>(std::move(min), std::move(max))) {}

float MinMaxCurve::EvaluateCurves(float random, float time) const {
    // If `mode` was changed without assigning curves, use the constant instead.
    if (!curves_) return constantMax;
    const float max = curves_->max.Evaluate(time);
    return mode == Mode::Curve ? max : std::lerp(curves_->min.Evaluate(time), max, random);
}

void ReadValue(MinMaxCurve& value, const ContentNode& node, ContentReader& reader) {
    const auto isListOfLists = [](const ContentNode& list) {
        return list.IsList() && !list.List().empty() && list.List()[0].IsList();
    };
    if (isListOfLists(node) && isListOfLists(node.List()[0])) {
        std::array<AnimationCurve, 2> curves;
        ReadValue(curves, node, reader);
        value = {std::move(curves[0]), std::move(curves[1])};
    } else if (isListOfLists(node)) {
        AnimationCurve curve;
        ReadValue(curve, node, reader);
        value = MinMaxCurve(std::move(curve));
    } else if (node.IsList()) {
        Vector2 ends;
        ReadValue(ends, node, reader);
        value = {ends.x, ends.y};
    } else {
        float constant;
        ReadValue(constant, node, reader);
        value = constant;
    }
}

void ReadValue(MinMaxGradient& value, const ContentNode& node, ContentReader& reader) {
    if (node.IsList() && !node.List().empty() && node.List().front().IsList()) {
        Gradient gradient;
        ReadValue(gradient, node, reader);
        value = MinMaxGradient(std::move(gradient));
    } else {
        Color color;
        ReadValue(color, node, reader);
        value = color;
    }
}

}  // namespace engine
