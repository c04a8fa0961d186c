#pragma once

#include "engine/canvas/graphic.h"
#include "engine/math/gradient.h"

namespace game {

/// Has a slider color an effect: shows the gradient's color at `time`, and gives it to all that the
/// effect is made of. Without a swatch it does nothing.
class GradientColorDriver : public engine::Behaviour {
public:
    engine::Gradient gradient;
    /// From 0 to 1.
    float time = 0.0f;
    /// Shows the color.
    engine::Ref<engine::Graphic> swatch;
    /// The effect. Its own colors are gone for good.
    engine::Ref<engine::GameObject> root;
    bool applyToRenderers = false;

    void SetTime(float value) { time = value; }
    void SetApplyToRenderers(bool value) { applyToRenderers = value; }
    /// Gives the new value.
    bool ToggleApplyToRenderers() { return applyToRenderers = !applyToRenderers; }

    static void Describe(engine::Type<GradientColorDriver>& type);

private:
    void Apply();
};

}  // namespace game
