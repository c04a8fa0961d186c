#pragma once

#include <vector>

#include "engine/graphics/draw_list.h"

namespace engine {

class Camera;

/// Something flat that lies over the picture of a camera, or over the whole screen: a canvas.
/// Colors show as they are, whatever light falls on the scene.
class Overlay {
public:
    virtual ~Overlay() = default;

    /// Who shows it. Null: it lies over what all cameras show, and its positions are pixels of the
    /// screen.
    virtual Ref<Camera> overlayCamera() const = 0;
    /// Higher ones lie on top; among equals, who was shown later.
    virtual int overlayOrder() const = 0;
    /// What it shows now. The list stays where it is from `Show` to `Hide`, and most of the time
    /// nothing in it changes.
    virtual const DrawList& Draw() = 0;

    /// From `Show` to `Hide` it is asked in each frame.
    static void Show(Overlay& overlay);
    static void Hide(Overlay& overlay);

    /// What lies over this camera (over the screen when null), the lowest first.
    static std::vector<const DrawList*> DrawAll(const Ref<Camera>& camera);
};

}  // namespace engine
