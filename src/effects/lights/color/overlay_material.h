#pragma once

#include "engine/graphics/assets/material.h"
#include "engine/object/behaviour.h"

namespace game {

/// What an effect lays over the thing that it belongs to. Stands below the `EffectFadeController`.
class OverlayMaterial : public engine::Behaviour {
public:
    engine::Ref<engine::Material> material;
    /// Nothing else of the thing's look stays.
    bool replaceAll = false;

    static void Describe(engine::Type<OverlayMaterial>& type);
};

}  // namespace game
