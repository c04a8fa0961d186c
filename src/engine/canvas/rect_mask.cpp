#include "engine/canvas/rect_mask.h"

#include "engine/object/rect_transform.h"

namespace engine {

void RectMask::Describe(Type<RectMask>& type) {
    type.Base<Behaviour>();
    type.Needs<RectTransform>();
}

}  // namespace engine
