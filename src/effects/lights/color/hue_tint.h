#pragma once

#include "engine/math/color.h"
#include "engine/object/behaviour.h"

namespace game {

/// Gives the hue of `color` to its object and all children, at the start and whenever `color`
/// changes.
class HueTint : public engine::Behaviour {
public:
    engine::Color color = engine::Color::red;

    static void Describe(engine::Type<HueTint>& type);

private:
    void Apply();
    void Update();

    engine::Color lastColor_ = engine::Color::clear;
};

}  // namespace game
