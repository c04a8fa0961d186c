#include "engine/content/types.h"

#include "engine/canvas/camera_view.h"
#include "engine/canvas/canvas.h"
#include "engine/canvas/canvas_group.h"
#include "engine/canvas/graphic_raycaster.h"
#include "engine/canvas/image.h"
#include "engine/canvas/raw_image.h"
#include "engine/canvas/rect_mask.h"

namespace engine {

static const TypeList canvas([] {
    Types::Add<CameraView>();
    Types::Add<Canvas>();
    Types::Add<CanvasGroup>();
    Types::Add<GraphicRaycaster>();
    Types::Add<Image>();
    Types::Add<RawImage>();
    Types::Add<RectMask>();
});

}  // namespace engine
