#include "engine/canvas/graphic_raycaster.h"

#include "engine/canvas/canvas.h"
#include "engine/canvas/rect_transform_utility.h"
#include "engine/graphics/camera.h"

namespace engine {

PointerHit GraphicRaycaster::Raycast(const Ref<Camera>& camera, Vector2 position) {
    auto canvas = GetComponent<Canvas>();
    if (!canvas || !canvas->isRunning()) return {};
    Canvas& drawer = canvas->Drawer();
    if (!drawer.IsShownBy(camera.Get())) return {};
    const Ray ray = RectTransformUtility::ScreenPointToRay(camera, position);
    const auto hit = drawer.picture_.Find(ray, *canvas);
    if (!hit.graphic) return {};
    const auto place = drawer.overlayPlace();
    return {hit.graphic->gameObject(),
            camera,
            {.isGraphic = true,
             .sortingOrder = drawer.overlayOrder(),
             .nearness = place ? -camera->DistanceTo(*place) : 0.0f,
             .canvas = drawer.showSerial_,
             .graphic = hit.drawIndex}};
}

void GraphicRaycaster::Describe(Type<GraphicRaycaster>& type) {
    type.Base<Raycaster>();
    type.Needs<Canvas>();
}

}  // namespace engine
