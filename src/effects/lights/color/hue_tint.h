#pragma once

#include "engine/math/color.h"
#include "engine/object/behaviour.h"

namespace game {

/// Gives its object, and all below it, the hue of a color, and does so again when that changes.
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
