#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/animation/clip_curve.h"
#include "engine/object/asset.h"

namespace engine {

class ContentNode;

/// How an object and those below it move: keys over time for their properties.
class AnimationClip : public Asset {
public:
    struct Curve {
        /// Down from the object that plays the clip; "." is that object.
        std::string path;
        const TypeInfo* component;
        std::string property;
        ClipCurve values;
    };

    /// In seconds: to the last key, unless the file says otherwise.
    float length() const { return length_; }
    /// Begins anew at its end, for good.
    bool loop() const { return loop_; }
    const std::vector<Curve>& curves() const { return curves_; }

    /// The place in the clip, 0 to its length, after it has played for so long.
    float PlaceAt(float time) const;

    /// Raises an error with file and line.
    static std::unique_ptr<AnimationClip> Read(const ContentNode& node);

private:
    void ReadObject(const ContentNode& object);
    void ReadCurve(const std::string& path, const TypeInfo& component, const ContentNode& node);

    float length_ = 0.0f;
    bool loop_ = false;
    std::vector<Curve> curves_;
};

}  // namespace engine
