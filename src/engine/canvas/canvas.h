#pragma once

#include "engine/canvas/canvas_picture.h"
#include "engine/graphics/picture/overlay.h"
#include "engine/object/behaviour.h"
#include "engine/object/rect_transform.h"

namespace engine {

enum class RenderMode {
    /// On top of everything that cameras show. One unit of the world is a pixel.
    ScreenSpaceOverlay = 0,
    /// Fills the view of its camera, and lies over the things there.
    ScreenSpaceCamera = 1,
    /// Stands in the world where it was put, among the things there.
    WorldSpace = 2,
};

/// Shows the graphics below it, in the order of the hierarchy: later siblings lie on top.
///
/// On the screen it is 3840 x 2160 units large or, on a screen of another shape, larger along one
/// axis.
///
/// Cameras show it by the layer of its object, and so each canvas inside it: a plate below the
/// window's canvas belongs to the camera of the board when that one alone shows its layer.
class Canvas : public Behaviour, public Overlay {
public:
    RenderMode renderMode = RenderMode::ScreenSpaceOverlay;
    /// The only one that shows it, unless that one doesn't show its layer. Without one, all that
    /// show its layer show a canvas in the world; one that fills a view takes the one that draws
    /// last, or lies over the screen when there is none.
    Ref<Camera> worldCamera;
    /// How far before its camera it stands.
    float planeDistance = 100.0f;

    /// A canvas inside another is drawn at its place in the hierarchy, unless it has this set: then
    /// its own `sortingOrder` counts.
    bool overrideSorting = false;
    /// Higher ones lie on top, as with the sprites, lines and particles of the same camera. Among
    /// equals it is the nearer one in the world, else who was shown later.
    int sortingOrder = 0;

    RectTransform* rectTransform() const { return static_cast<RectTransform*>(transform()); }

    /// The camera that shows it, the topmost one if several do; null when it lies over the screen.
    Ref<Camera> camera() const;

    /// For the frame: all canvases take the size of the screen.
    static void FitAll();

    // What is drawn of it.
    bool IsShownBy(const Camera* camera) const override;
    int overlayOrder() const override;
    std::optional<Vector3> overlayPlace() const override;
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
    /// The camera that the outermost one names or has found; null for none.
    Ref<Camera> NamedCamera() const;
    /// That one shows it, or without one the screen. Otherwise all do that show its layer.
    bool IsBoundToCamera() const;
    /// It stands among the things that cameras show.
    bool IsInWorld() const;
    /// Not by the canvas around it.
    bool IsDrawnApart() const;
    /// The one that draws its graphics: itself, or one around it.
    Canvas& Drawer();

    CanvasPicture picture_{*this};
    Place place_;
    /// Counts up with each canvas that is shown.
    int shownAt_ = 0;
};

}  // namespace engine
