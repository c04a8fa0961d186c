#include "engine/canvas/graphic_raycaster.h"

#include "engine/canvas/canvas.h"
#include "engine/canvas/rect_transform_utility.h"

namespace engine {

PointerHit GraphicRaycaster::Raycast(Vector2 position) {
    auto canvas = GetComponent<Canvas>();
    if (!canvas || !canvas->isRunning()) return {};
    const Ref<Camera> camera = canvas->camera();
    Canvas& drawer = canvas->Drawer();
    const Ray ray = RectTransformUtility::ScreenPointToRay(camera, position);
    const auto hit = drawer.picture_.Find(ray, *canvas);
    if (!hit.graphic) return {};
    return {hit.graphic->gameObject(),
            camera,
            {.isGraphic = true,
             .sortingOrder = drawer.sortingOrder,
             .canvas = drawer.shownAt_,
             .graphic = hit.place}};
}

void GraphicRaycaster::Describe(Type<GraphicRaycaster>& type) {
    type.Base<Raycaster>();
    type.Needs<Canvas>();
}

}  // namespace engine
