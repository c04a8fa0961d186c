#include "engine/content/types.h"

#include "samples/buildings/building_manager.h"
#include "samples/buildings/building_panel.h"
#include "samples/buildings/interaction_zone.h"
#include "samples/buildings/key_zones.h"
#include "samples/buildings/keyboard_walker.h"
#include "samples/buildings/storey_builder.h"
#include "samples/buildings/storey_builder_set.h"
#include "samples/buildings/storey_setup.h"
#include "samples/buildings/tagged_scene_settings.h"
#include "samples/buildings/view_switch.h"
#include "samples/buildings/zone_actions.h"

namespace game {

static const engine::TypeList buildings([] {
    engine::Types::Add<BuildingManager>();
    engine::Types::Add<BuildingPanel>();
    engine::Types::Add<FloorSetController>();
    engine::Types::Add<FloorTrigger>();
    engine::Types::Add<InteractionZone>();
    engine::Types::Add<KeyZoneAnimator>();
    engine::Types::Add<KeyZoneMaterialToggle>();
    engine::Types::Add<KeyZoneObjectToggle>();
    engine::Types::Add<KeyZoneTween>();
    engine::Types::Add<KeyboardWalker>();
    engine::Types::Add<StoreyBuilder>();
    engine::Types::Add<StoreyBuilderGroup>();
    engine::Types::Add<StoreyBuilderSet>();
    engine::Types::Add<StoreySetup>();
    engine::Types::Add<StoreyTrigger>();
    engine::Types::Add<TaggedSceneSettings>();
    engine::Types::Add<ViewSwitch>();
    engine::Types::Add<ZoneAnimatorToggle>();
    engine::Types::Add<ZoneMaterialSwap>();
    engine::Types::Add<ZoneObjectToggle>();
    engine::Types::Add<ZoneTransformTween>();
    engine::Types::Add<ZoneTrigger>();
});

}  // namespace game
