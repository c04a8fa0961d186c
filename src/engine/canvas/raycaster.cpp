#include "engine/canvas/raycaster.h"

#include "engine/base/state.h"
#include "engine/graphics/camera.h"

namespace engine {

namespace {

struct Running {
    std::vector<Raycaster*> raycasters;
};

/// When a camera draws: the depth of the one that has it in its stack, and its place there.
std::pair<float, size_t> Turn(const Ref<Camera>& camera) {
    for (const Camera* base : Camera::allCameras()) {
        auto& stack = base->cameraStack;
        const auto place = std::find(stack.begin(), stack.end(), camera);
        if (place != stack.end()) return {base->depth, place - stack.begin() + 1};
    }
    return {camera->depth, 0};
}

bool LiesOver(const PointerHit& a, const PointerHit& b) {
    if (a.camera == b.camera) return a.depth > b.depth;
    if (!a.camera || !b.camera) return !a.camera;
    return Turn(a.camera) > Turn(b.camera);
}

}  // namespace

void Raycaster::Join() { State<Running>().raycasters.push_back(this); }
void Raycaster::Leave() { std::erase(State<Running>().raycasters, this); }

PointerHit Raycaster::RaycastAll(Vector2 position) {
    PointerHit top;
    for (Raycaster* raycaster : State<Running>().raycasters) {
        PointerHit hit = raycaster->Raycast(position);
        if (hit.object && (!top.object || LiesOver(hit, top))) top = std::move(hit);
    }
    return top;
}

void Raycaster::Describe(Type<Raycaster>& type) {
    type.Base<Behaviour>();
    type.On<ShowCallback>(&Raycaster::Join);
    type.On<HideCallback>(&Raycaster::Leave);
}

}  // namespace engine
