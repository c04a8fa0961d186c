#pragma once

#include <optional>

#include "engine/math/bounds.h"
#include "engine/object/rect_transform.h"

namespace engine {

class Camera;

/// From points of the screen, in pixels, to rectangles that a camera shows, and back. A null camera
/// stands for rectangles that lie over the screen.
class RectTransformUtility {
public:
    static bool RectangleContainsScreenPoint(const RectTransform& rect, Vector2 point,
                                             const Ref<Camera>& camera);

    /// The point of the rectangle's plane that shows there, also beyond the edges. Nothing when the
    /// plane lies behind the camera or along its view.
    static std::optional<Vector2> ScreenPointToLocalPointInRectangle(const RectTransform& rect,
                                                                     Vector2 point,
                                                                     const Ref<Camera>& camera);
    static std::optional<Vector3> ScreenPointToWorldPointInRectangle(const RectTransform& rect,
                                                                     Vector2 point,
                                                                     const Ref<Camera>& camera);

    static Vector2 WorldToScreenPoint(const Ref<Camera>& camera, const Vector3& point);

    /// All that shows at the point lies on this line.
    static Ray ScreenPointToRay(const Ref<Camera>& camera, Vector2 point);
};

}  // namespace engine
