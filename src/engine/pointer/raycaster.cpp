#include "engine/pointer/raycaster.h"

#include "engine/graphics/camera.h"

namespace engine {

PointerHit Raycaster::RaycastAll(Vector2 position) {
    const auto find = [&](const Ref<Camera>& camera) {
        PointerHit top;
        for (Raycaster* raycaster : Running<Raycaster>()) {
            PointerHit hit = raycaster->Raycast(camera, position);
            if (hit.object && (!top.object || hit.depth > top.depth)) top = std::move(hit);
        }
        return top;
    };
    PointerHit hit = find(nullptr);
    const auto cameras = Camera::camerasOnScreen();
    for (auto camera = cameras.rbegin(); !hit.object && camera != cameras.rend(); ++camera) {
        if ((*camera)->pixelRect().Contains(position)) hit = find(*camera);
    }
    return hit;
}

void Raycaster::Describe(Type<Raycaster>& type) {
    type.Base<Behaviour>();
    type.On<ShowCallback>(&Raycaster::Enlist<Raycaster>);
    type.On<HideCallback>(&Raycaster::Delist<Raycaster>);
}

}  // namespace engine
