#pragma once

#include "engine/graphics/assets/material.h"
#include "engine/object/behaviour.h"

namespace game {

/// Names the material with which an `EffectFadeController` covers its target. Belongs on the object
/// of the `EffectFadeController` or on a child.
class OverlayMaterial : public engine::Behaviour {
public:
    engine::Ref<engine::Material> material;
    /// Whether the overlay replaces the target's own materials; otherwise it is drawn over them.
    bool replaceAll = false;

    static void Describe(engine::Type<OverlayMaterial>& type);
};

}  // namespace game
