#pragma once

#include "engine/graphics/line_renderer.h"

namespace game {

/// An arch from its object to another one. The `LineRenderer` beside it shows places in the world.
class ArcBeam : public engine::Behaviour {
public:
    engine::Ref<engine::Transform> target;
    /// 2 make a straight line.
    int pointCount = 0;
    /// In its middle, towards the object's own top.
    float arcHeight = 0.0f;

    /// How often the main texture repeats along 10 units, and how much of it passes in a second.
    float textureTiling = 0.0f;
    float scrollSpeed = 0.0f;

    static void Describe(engine::Type<ArcBeam>& type);

private:
    void Awake();
    void Update();

    engine::Ref<engine::LineRenderer> line_;
    float scrollPhase_ = 0.0f;
};

}  // namespace game
