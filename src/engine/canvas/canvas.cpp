#include "engine/canvas/canvas.h"

namespace engine {

void Canvas::Describe(Type<Canvas>& type) {
    type.Base<Behaviour>();
    type.Field("renderMode", &Canvas::renderMode);
    type.Field("overrideSorting", &Canvas::overrideSorting);
    type.Field("sortingOrder", &Canvas::sortingOrder);
    type.Needs<RectTransform>();
}

}  // namespace engine
