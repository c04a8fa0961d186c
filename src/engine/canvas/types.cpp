#include "engine/content/types.h"

#include "engine/canvas/button.h"
#include "engine/canvas/camera_view.h"
#include "engine/canvas/canvas.h"
#include "engine/canvas/canvas_group.h"
#include "engine/canvas/dropdown.h"
#include "engine/canvas/event_system.h"
#include "engine/canvas/event_trigger.h"
#include "engine/canvas/graphic_raycaster.h"
#include "engine/canvas/image.h"
#include "engine/canvas/raw_image.h"
#include "engine/canvas/rect_mask.h"
#include "engine/canvas/scroll_rect.h"
#include "engine/canvas/scrollbar.h"
#include "engine/canvas/slider.h"
#include "engine/canvas/toggle.h"

namespace engine {

static const TypeList canvas([] {
    Types::Add<Button>();
    Types::Add<CameraView>();
    Types::Add<Canvas>();
    Types::Add<CanvasGroup>();
    Types::Add<Dropdown>();
    Types::Add<EventSystem>();
    Types::Add<EventTrigger>();
    Types::Add<GraphicRaycaster>();
    Types::Add<Image>();
    Types::Add<RawImage>();
    Types::Add<RectMask>();
    Types::Add<ScrollRect>();
    Types::Add<Scrollbar>();
    Types::Add<Slider>();
    Types::Add<Toggle>();
});

}  // namespace engine
