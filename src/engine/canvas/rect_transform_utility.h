#pragma once

#include <optional>

#include "engine/math/bounds.h"
#include "engine/object/rect_transform.h"

namespace engine {

class Camera;

/// Converts between screen points, in pixels, and points of rectangles that a camera shows. The
/// camera is null for canvases that are drawn directly on the screen.
class RectTransformUtility {
public:
    static bool RectangleContainsScreenPoint(const RectTransform& rect, Vector2 point,
                                             const Ref<Camera>& camera);

    /// Returns the point of the rectangle's plane that the camera shows at this screen point, in
    /// the rectangle's local space. It may lie outside the rectangle. Returns nothing if the plane
    /// isn't in front of the camera at this screen point.
    static std::optional<Vector2> ScreenPointToLocalPointInRectangle(const RectTransform& rect,
                                                                     Vector2 point,
                                                                     const Ref<Camera>& camera);
    /// Returns the same point as `ScreenPointToLocalPointInRectangle`, but in world space.
    static std::optional<Vector3> ScreenPointToWorldPointInRectangle(const RectTransform& rect,
                                                                     Vector2 point,
                                                                     const Ref<Camera>& camera);

    static Vector2 WorldToScreenPoint(const Ref<Camera>& camera, const Vector3& point);

    /// Returns the ray from the camera through this screen point.
    static Ray ScreenPointToRay(const Ref<Camera>& camera, Vector2 point);
};

}  // namespace engine
