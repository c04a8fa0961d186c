#pragma once

#include "engine/graphics/line_renderer.h"

namespace game {

/// Draws an arc from its object to `target`. The `LineRenderer` of the same object must use world
/// space.
class ArcBeam : public engine::Behaviour {
public:
    engine::Ref<engine::Transform> target;
    /// Number of points in the line; with 2, the line is straight.
    int pointCount = 0;
    /// Height of the arc's middle in units, along the up direction of this object.
    float arcHeight = 0.0f;

    /// Repetitions of the main texture per 10 units of distance to `target`.
    float textureTiling = 0.0f;
    /// Repetitions of the main texture that scroll past per second.
    float scrollSpeed = 0.0f;

    static void Describe(engine::Type<ArcBeam>& type);

private:
    void Awake();
    void Update();

    engine::Ref<engine::LineRenderer> line_;
    float scrollPhase_ = 0.0f;
};

}  // namespace game
