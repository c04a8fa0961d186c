#pragma once

#include "engine/object/behaviour.h"

namespace engine {

/// Sets the opacity of all graphics on its object and on the objects below it, and can make the
/// pointer ignore them. In nested groups, the opacities are multiplied.
class CanvasGroup : public Behaviour {
public:
    /// Opacity, from 0 (invisible) to 1.
    float alpha = 1.0f;
    /// If true, the groups above this one in the hierarchy don't fade its graphics.
    bool ignoreParentAlpha = false;
    /// If false, the pointer ignores the graphics, and reaches the objects behind them.
    bool blocksRaycasts = true;

    static void Describe(Type<CanvasGroup>& type);
};

}  // namespace engine
