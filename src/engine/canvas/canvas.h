#pragma once

#include "engine/canvas/canvas_picture.h"
#include "engine/graphics/overlay.h"
#include "engine/object/behaviour.h"
#include "engine/object/rect_transform.h"

namespace engine {

enum class RenderMode {
    /// On top of everything that cameras show. One unit of the world is a pixel.
    ScreenSpaceOverlay = 0,
    /// Fills the view of its camera.
    ScreenSpaceCamera = 1,
    /// Stands in the world where it was put, over the things there.
    WorldSpace = 2,
};

/// Shows the graphics below it, in the order of the hierarchy: later siblings lie on top.
///
/// On the screen it is 3840 x 2160 units large or, on a screen of another shape, larger along one
/// axis.
class Canvas : public Behaviour, public Overlay {
public:
    RenderMode renderMode = RenderMode::ScreenSpaceOverlay;
    /// Who shows it. Without one, the main camera shows a canvas in the world, and any other lies
    /// over the screen.
    Ref<Camera> worldCamera;
    /// How far before its camera it stands.
    float planeDistance = 100.0f;

    /// A canvas inside another is drawn at its place in the hierarchy, unless it has this set: then
    /// its own `sortingOrder` counts.
    bool overrideSorting = false;
    /// Higher ones lie on top; among equals, who was shown later.
    int sortingOrder = 0;

    RectTransform* rectTransform() const { return static_cast<RectTransform*>(transform()); }

    /// The camera that shows it, or null when it lies over the screen. A canvas inside another is
    /// shown as that is.
    Ref<Camera> camera() const;

    /// For the frame: all canvases take the size of the screen.
    static void FitAll();

    // What is drawn of it.
    Ref<Camera> overlayCamera() const override { return camera(); }
    int overlayOrder() const override { return sortingOrder; }
    const DrawList& Draw() override;

    static void Describe(Type<Canvas>& type);

private:
    friend class CanvasPicture;
    friend class GraphicRaycaster;

    /// How a canvas stands in the world to fill what shows it.
    struct Place {
        Vector3 position;
        Quaternion rotation;
        Vector2 size;
        float scale = 0.0f;

        bool Equals(const Place& other) const;
    };

    void Join();
    void Leave();
    void Fit();
    Place PlaceOnScreen() const;

    /// The canvas right around it, or null.
    const Canvas* Outer() const;
    /// The outermost one around it, or itself.
    const Canvas& Root() const;
    /// The one that draws its graphics: itself, or one around it.
    Canvas& Drawer();

    CanvasPicture picture_{*this};
    Place place_;
    /// Counts up with each canvas that is shown.
    int shownAt_ = 0;
};

}  // namespace engine
