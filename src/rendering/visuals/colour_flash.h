#pragma once

#include <functional>

#include "engine/graphics/renderer.h"
#include "engine/math/curve.h"

namespace game {

/// Has a thing flash up in a color, and leaves the materials alone that it shares with others.
class ColourFlash : public engine::Behaviour {
public:
    /// Without one, nothing shows.
    engine::Ref<engine::Renderer> renderer;
    /// How much of its own color shows, by the share of the flash that is left.
    engine::AnimationCurve curve;
    /// In seconds.
    float duration = 0.5f;
    engine::Color flashColour = engine::Color::red;

    void Flash() { timer_ = duration; }
    bool IsIdle() const { return timer_ <= 0.0f; }

    /// Until the next flash.
    void SetColour(const engine::Color& colour);
    void ResetColour() { SetColour(baseColour_); }

    /// The seconds of a frame, for all flashes. A stage that can stand still sets it while it
    /// lasts; empty, it is the game's clock.
    static std::function<float()>& FrameTime();

    static void Describe(engine::Type<ColourFlash>& type);

private:
    void Start();
    void Update();

    float timer_ = 0.0f;
    engine::Color baseColour_ = engine::Color::white;
    engine::MaterialPropertyBlock block_;
    bool hasStarted_ = false;
};

}  // namespace game
