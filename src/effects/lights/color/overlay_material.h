#pragma once

#include "engine/graphics/assets/material.h"
#include "engine/object/behaviour.h"

namespace game {

/// Holds the material with which an `EffectFadeController` covers its target. Add this component to
/// the object of the `EffectFadeController` or to a child of that object.
class OverlayMaterial : public engine::Behaviour {
public:
    engine::Ref<engine::Material> material;
    /// Whether the overlay replaces the target's own materials; otherwise it is drawn over them.
    bool replaceAll = false;

    static void Describe(engine::Type<OverlayMaterial>& type);
};

}  // namespace game
