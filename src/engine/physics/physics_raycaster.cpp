#include "engine/physics/physics_raycaster.h"

#include "engine/graphics/camera.h"
#include "engine/object/describe.h"

namespace engine {

PointerHit PhysicsRaycaster::Raycast(const Ref<Camera>& camera, Vector2 position) {
    if (!camera || GetComponent<Camera>() != camera) return {};
    const Ray ray = camera->ScreenPointToRay({position.x, position.y, 0.0f});
    const float ahead = Vector3::Dot(ray.direction, camera->transform()->forward());
    const float length = (camera->farClipPlane - camera->nearClipPlane) / ahead;
    const auto hit = Physics::Raycast(ray, length, eventMask & camera->cullingMask);
    if (!hit) return {};
    return {hit->collider->gameObject(), camera, {.nearness = -hit->distance}};
}

void PhysicsRaycaster::Describe(Type<PhysicsRaycaster>& type) {
    type.Base<Raycaster>();
    type.Needs<Camera>();
    type.Field("eventMask", &PhysicsRaycaster::eventMask);
}

}  // namespace engine
