#pragma once

#include "engine/graphics/reflection_probe.h"

namespace game {

/// Keeps the reflection probe on its object at the position of the main camera, mirrored at the
/// plane y = 0.
class ProbeMirror : public engine::Behaviour {
public:
    bool renderEveryFrame = true;

    static void Describe(engine::Type<ProbeMirror>& type);

private:
    void Start();
    void Update();

    engine::Ref<engine::ReflectionProbe> probe_;
    engine::Ref<engine::Transform> cameraTransform_;
};

}  // namespace game
