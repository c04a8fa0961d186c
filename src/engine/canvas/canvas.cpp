#include "engine/canvas/canvas.h"

namespace engine {

void Canvas::Describe(Type<Canvas>& type) {
    type.Base<Behaviour>();
    type.Needs<RectTransform>();
}

}  // namespace engine
