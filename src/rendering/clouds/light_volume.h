#pragma once

#include <memory>

#include "engine/graphics/mesh_renderer.h"

namespace game {

/// Light inside the clouds of a `SecondCameraEffect`, whose `glowMask` has the layer of this
/// object. A sphere that belongs to it, and that nobody touches, marks where it reaches.
class LightVolume : public engine::Behaviour {
public:
    /// It shines evenly up to the inner radius, and no more from the outer one on. That is never
    /// less than the inner one, which is never below 0.
    float innerRadius = 0.0f;
    float outerRadius = 10.0f;
    engine::Color color = engine::Color::white;
    float intensity = 0.2f;
    /// Draws both radii.
    bool drawGizmo = false;

    static void Describe(engine::Type<LightVolume>& type);

private:
    void Awake();
    void Enable();
    void Disable();
    void Destroy();
    void Update();

    std::unique_ptr<engine::Material> material_;
    engine::Ref<engine::GameObject> sphere_;
};

}  // namespace game
