#pragma once

#include <functional>

#include "engine/graphics/renderer.h"
#include "engine/math/curve.h"

namespace game {

/// Makes an object flash in a color, without changing the materials that it shares with others.
class ColourFlash : public engine::Behaviour {
public:
    /// The object's renderer. If it is null, the component does nothing.
    engine::Ref<engine::Renderer> renderer;
    /// Color during the flash, from 0 (`flashColour`) to 1 (the original color). The curve's time
    /// runs backwards, from 1 at the start of the flash to 0 at its end.
    engine::AnimationCurve curve;
    /// Seconds that a flash lasts.
    float duration = 0.5f;
    engine::Color flashColour = engine::Color::red;

    void Flash() { timer_ = duration; }
    /// Returns whether the object isn't flashing.
    bool IsIdle() const { return timer_ <= 0.0f; }

    /// Sets the color of the object until its next flash.
    void SetColour(const engine::Color& colour);
    void ResetColour() { SetColour(baseColour_); }

    /// Returns a reference to the function from which all flashes get the duration of the current
    /// frame in seconds. Game code can assign a function that returns 0 while a part of the game is
    /// paused. If none is assigned, flashes use `Time::deltaTime`.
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
