#include "engine/canvas/rect_transform_utility.h"

#include "engine/canvas/rect_plane.h"
#include "engine/graphics/camera.h"

namespace engine {

Ray RectTransformUtility::ScreenPointToRay(const Ref<Camera>& camera, Vector2 point) {
    if (camera) return camera->ScreenPointToRay({point.x, point.y, 0.0f});
    // Without a camera there is no near plane: start the ray in front of everything.
    constexpr float beforeAll = -1'000'000.0f;
    return {{point.x, point.y, beforeAll}, Vector3::forward};
}

Vector2 RectTransformUtility::WorldToScreenPoint(const Ref<Camera>& camera, const Vector3& point) {
    const Vector3 seen = camera ? camera->WorldToScreenPoint(point) : point;
    return {seen.x, seen.y};
}

std::optional<Vector2> RectTransformUtility::ScreenPointToLocalPointInRectangle(
    const RectTransform& rect, Vector2 point, const Ref<Camera>& camera) {
    return RectPlane(rect.localToWorldMatrix()).Hit(ScreenPointToRay(camera, point));
}

std::optional<Vector3> RectTransformUtility::ScreenPointToWorldPointInRectangle(
    const RectTransform& rect, Vector2 point, const Ref<Camera>& camera) {
    const RectPlane plane(rect.localToWorldMatrix());
    const auto local = plane.Hit(ScreenPointToRay(camera, point));
    return local ? std::optional(plane.At(*local)) : std::nullopt;
}

bool RectTransformUtility::RectangleContainsScreenPoint(const RectTransform& rect, Vector2 point,
                                                        const Ref<Camera>& camera) {
    const auto local = ScreenPointToLocalPointInRectangle(rect, point, camera);
    return local && rect.rect().Contains(*local);
}

}  // namespace engine
