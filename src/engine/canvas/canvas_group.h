#pragma once

#include "engine/object/behaviour.h"

namespace engine {

/// Fades the graphics of its object and of all objects below it, or makes the pointer ignore them.
/// The effects of nested groups are combined.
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
