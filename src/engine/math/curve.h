#pragma once

#include <vector>

namespace engine {

/// A point of a curve and the slopes with which the curve arrives there and leaves. An infinite
/// slope is a step: the value before it stays until the next key.
struct Keyframe {
    float time = 0.0f;
    float value = 0.0f;
    float inTangent = 0.0f;
    float outTangent = 0.0f;
};

/// What a curve does outside its keys.
enum class WrapMode {
    Clamp = 1,  ///< keeps the value of the nearest key
    Loop = 2,   ///< starts again
};

/// A value over time that runs smoothly through its keys.
class AnimationCurve {
public:
    /// Rises from (0, 0) to (1, 1), slow at both ends.
    AnimationCurve() : AnimationCurve({{0.0f, 0.0f}, {1.0f, 1.0f}}) {}
    explicit AnimationCurve(std::vector<Keyframe> keys) { SetKeys(std::move(keys)); }

    WrapMode preWrapMode = WrapMode::Clamp;
    WrapMode postWrapMode = WrapMode::Clamp;

    /// In order of time.
    const std::vector<Keyframe>& keys() const { return keys_; }
    void SetKeys(std::vector<Keyframe> keys);

    /// 0 without keys.
    float Evaluate(float time) const;

private:
    std::vector<Keyframe> keys_;
};

}  // namespace engine
