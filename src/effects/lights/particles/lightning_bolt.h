#pragma once

#include "engine/graphics/line_renderer.h"
#include "engine/object/behaviour.h"

namespace game {

/// Leaves a restless line behind its object: places where it has been, which wander as long as they
/// last. The `LineRenderer` beside it shows them.
class LightningBolt : public engine::Behaviour {
public:
    /// New places are added while it is on.
    bool emitting = true;
    /// How far the object moves from one to the next.
    float minSegmentLength = 0.1f;
    /// Also adds one when the last has wandered so far away: an object that rests sparks on.
    bool compareWithNewestPoint = false;
    /// In seconds.
    float pointLifetime = 1.0f;

    /// Draws a curve through the places.
    bool smooth = false;

    // How places wander. Those that are near to each other do so alike: the more, the lower the
    // scale.

    float noiseScale = 1.0f;
    float noiseSpeed = 0.1f;
    /// In units a second; the drift leads down.
    float noiseAmplitude = 1.0f;
    float drift = 1.0f;
    /// Of both.
    float noiseStrength = 1.0f;

    /// Destroys the object once nothing is left of the line and none is added, after so many
    /// seconds.
    bool destroyWhenDone = false;
    float destroyDelay = 3.0f;

    /// Takes the line away.
    void Clear();

    static void Describe(engine::Type<LightningBolt>& type);

private:
    struct Point {
        engine::Vector3 position;
        float secondsLeft;
    };

    void Start();
    void Update();
    void RecordPoint();
    void AgePoints();
    void Jitter(engine::Vector3& point) const;
    void Draw();

    engine::Ref<engine::LineRenderer> line_;
    /// The newest first.
    std::vector<Point> points_;
    engine::Vector3 lastRecordedPosition_;
    float noiseSeed_ = 0.0f;
};

/// Places on a smooth curve through the points: the closer together the more it bends.
std::vector<engine::Vector3> SmoothCurve(const std::vector<engine::Vector3>& points);

}  // namespace game
