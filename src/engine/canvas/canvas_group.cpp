#include "engine/canvas/canvas_group.h"

namespace engine {

void CanvasGroup::Describe(Type<CanvasGroup>& type) {
    type.Base<Behaviour>();
    type.Field("alpha", &CanvasGroup::alpha);
    type.Animated<&CanvasGroup::alpha>("alpha");
    type.Field("blocksRaycasts", &CanvasGroup::blocksRaycasts);
}

}  // namespace engine
