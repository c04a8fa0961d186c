#pragma once

#include <functional>

#include "engine/graphics/renderer.h"
#include "engine/math/curve.h"

namespace game {

/// Makes an object flash in a color, without changing the materials that it shares with others.
class ColourFlash : public engine::Behaviour {
public:
    /// The object's renderer. Must be set before `Start`, or the component does nothing.
    engine::Ref<engine::Renderer> renderer;
    /// Blends between `flashColour` (value 0) and the material's color (value 1) during a flash.
    /// The curve is played backwards: from time 1 at the start of the flash to time 0 at its end.
    engine::AnimationCurve curve;
    /// Seconds that a flash lasts.
    float duration = 0.5f;
    engine::Color flashColour = engine::Color::red;

    void Flash() { timer_ = duration; }
    /// Returns whether the object isn't flashing.
    bool IsIdle() const { return timer_ <= 0.0f; }

    /// Sets the color of the object. A flash overwrites it, and ends with the material's color.
    /// Does nothing before `Start`.
    void SetColour(const engine::Color& colour);
    void ResetColour() { SetColour(baseColour_); }

    /// The function that returns by how many seconds all flashes advance in the current frame.
    /// Assign another function to slow flashes down or to pause them. If the function is empty,
    /// flashes use `Time::deltaTime`.
    static std::function<float()>& FrameTime();

    static void Describe(engine::Type<ColourFlash>& type);

private:
    void Start();
    void Update();

    /// Seconds until the end of the flash; 0 without a flash.
    float timer_ = 0.0f;
    engine::Color baseColour_ = engine::Color::white;
    engine::MaterialPropertyBlock block_;
    bool hasStarted_ = false;
};

}  // namespace game
