#pragma once

#include "engine/object/behaviour.h"
#include "engine/object/rect_transform.h"

namespace engine {

class Camera;

enum class RenderMode {
    /// On top of everything that cameras show. One unit of the world is a pixel.
    ScreenSpaceOverlay = 0,
    /// Fills the view of its camera.
    ScreenSpaceCamera = 1,
    /// A thing in the world.
    WorldSpace = 2,
};

/// Shows the graphics below it, in the order of the hierarchy: later siblings lie on top.
///
/// On the screen it is 3840 x 2160 units large or, on a screen of another shape, larger along one
/// axis.
class Canvas : public Behaviour {
public:
    RenderMode renderMode = RenderMode::ScreenSpaceOverlay;
    /// Who shows it; without a camera it lies over the screen.
    Ref<Camera> worldCamera;

    /// A canvas inside another is drawn at its place in the hierarchy, unless it has this set: then
    /// its own `sortingOrder` counts.
    bool overrideSorting = false;
    /// Higher ones lie on top.
    int sortingOrder = 0;

    RectTransform* rectTransform() const { return static_cast<RectTransform*>(transform()); }

    static void Describe(Type<Canvas>& type);
};

}  // namespace engine
