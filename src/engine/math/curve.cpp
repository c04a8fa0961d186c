#include "engine/math/curve.h"

#include <algorithm>
#include <cmath>

#include "engine/math/mathf.h"

namespace engine {

void AnimationCurve::SetKeys(std::vector<Keyframe> keys) {
    std::ranges::stable_sort(keys, {}, &Keyframe::time);
    keys_ = std::move(keys);
}

float AnimationCurve::Evaluate(float time) const {
    if (keys_.empty()) return 0.0f;

    const Keyframe& first = keys_.front();
    const Keyframe& last = keys_.back();
    const WrapMode wrapMode = time < first.time ? preWrapMode : postWrapMode;
    if (wrapMode == WrapMode::Loop && (time < first.time || time > last.time)) {
        time = first.time + Mathf::Repeat(time - first.time, last.time - first.time);
    }
    // Don't write `time <= first.time`: this must also return the first value if `time` is NaN.
    if (!(time > first.time)) return first.value;
    if (time >= last.time) return last.value;

    const auto next = std::ranges::upper_bound(keys_, time, {}, &Keyframe::time);
    const Keyframe& from = *std::prev(next);
    const Keyframe& to = *next;
    if (!std::isfinite(from.outTangent) || !std::isfinite(to.inTangent)) return from.value;
    const float span = to.time - from.time;
    const float t = (time - from.time) / span;
    const float rest = 1.0f - t;
    return rest * rest * ((1.0f + 2.0f * t) * from.value + t * span * from.outTangent) +
           t * t * ((1.0f + 2.0f * rest) * to.value - rest * span * to.inTangent);
}

}  // namespace engine
