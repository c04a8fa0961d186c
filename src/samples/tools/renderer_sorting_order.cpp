#include "samples/tools/renderer_sorting_order.h"

#include "engine/graphics/renderer.h"
#include "engine/object/describe.h"

namespace game {

void RendererSortingOrder::Start() {
    GetComponent<engine::Renderer>()->sortingOrder = sortingOrder;
}

void RendererSortingOrder::Describe(engine::Type<RendererSortingOrder>& type) {
    type.Base<Behaviour>();
    type.Field("sortingOrder", &RendererSortingOrder::sortingOrder);
    type.OnStart(&RendererSortingOrder::Start);
}

}  // namespace game
