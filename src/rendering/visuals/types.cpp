#include "engine/content/types.h"

#include "rendering/visuals/axis_rotator.h"
#include "rendering/visuals/colour_fader.h"
#include "rendering/visuals/colour_flash.h"
#include "rendering/visuals/frame_rate_display.h"
#include "rendering/visuals/hierarchy_tint_setter.h"
#include "rendering/visuals/quad_overlay.h"
#include "rendering/visuals/volume_override_controller.h"

namespace game {

static const engine::TypeList visuals([] {
    engine::Types::Add<AxisRotator>();
    engine::Types::Add<ColourFader>();
    engine::Types::Add<ColourFlash>();
    engine::Types::Add<FrameRateDisplay>();
    engine::Types::Add<HierarchyTintSetter>();
    engine::Types::Add<QuadOverlay>();
    engine::Types::Add<VolumeOverrideController>();
});

}  // namespace game
