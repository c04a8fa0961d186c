#include "engine/canvas/canvas_group.h"

#include "engine/object/describe.h"
#include "engine/object/rect_transform.h"

namespace engine {

void CanvasGroup::Describe(Type<CanvasGroup>& type) {
    type.Base<Behaviour>();
    type.Field("alpha", &CanvasGroup::alpha);
    type.Animated<&CanvasGroup::alpha>("alpha");
    type.Field("ignoreParentAlpha", &CanvasGroup::ignoreParentAlpha);
    type.Field("blocksRaycasts", &CanvasGroup::blocksRaycasts);
    // On an object without a `RectTransform`, canvases wouldn't notice that the group was enabled
    // or disabled.
    type.Needs<RectTransform>();
}

}  // namespace engine
