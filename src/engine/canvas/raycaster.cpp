#include "engine/canvas/raycaster.h"

#include "engine/graphics/camera.h"

namespace engine {

namespace {

/// The cameras that draw on the screen, in this order.
std::vector<const Camera*> CamerasOnScreen() {
    std::vector<const Camera*> cameras;
    for (const Camera* base : Camera::baseCameras()) {
        if (base->targetTexture) continue;
        cameras.push_back(base);
        for (const Ref<Camera>& overlay : base->cameraStack) {
            if (overlay && overlay->isRunning()) cameras.push_back(overlay.Get());
        }
    }
    return cameras;
}

}  // namespace

PointerHit Raycaster::RaycastAll(Vector2 position) {
    const auto cameras = CamerasOnScreen();
    PointerHit top;
    auto topTurn = cameras.begin();
    for (Raycaster* raycaster : Running<Raycaster>()) {
        PointerHit hit = raycaster->Raycast(position);
        if (!hit.object) continue;
        // The end stands for the screen itself; what no camera shows can't be hit.
        const auto turn = std::find(cameras.begin(), cameras.end(), hit.camera.Get());
        if (hit.camera && turn == cameras.end()) continue;
        if (!top.object || std::tie(turn, hit.depth) > std::tie(topTurn, top.depth)) {
            top = std::move(hit);
            topTurn = turn;
        }
    }
    return top;
}

void Raycaster::Describe(Type<Raycaster>& type) {
    type.Base<Behaviour>();
    type.On<ShowCallback>(&Raycaster::Enlist<Raycaster>);
    type.On<HideCallback>(&Raycaster::Delist<Raycaster>);
}

}  // namespace engine
