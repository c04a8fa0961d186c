#include "engine/content/types.h"

#include "samples/exhibits/axis_look_at.h"
#include "samples/exhibits/catalogue_board.h"
#include "samples/exhibits/proximity_activator.h"
#include "samples/exhibits/proximity_panel.h"
#include "samples/exhibits/trigger_door.h"
#include "samples/exhibits/trigger_reactions.h"
#include "samples/exhibits/wandering_light_flicker.h"

namespace game {

static const engine::TypeList exhibits([] {
    engine::Types::Add<AxisLookAt>();
    engine::Types::Add<AxisLookAtCopy>();
    engine::Types::Add<CatalogueBoard>();
    engine::Types::Add<CatalogueRow>();
    engine::Types::Add<ColliderToggleList>();
    engine::Types::Add<GameObjectSwitch>();
    engine::Types::Add<ProximityActivator>();
    engine::Types::Add<ProximityPanel>();
    engine::Types::Add<TriggerAnimatorSound>();
    engine::Types::Add<TriggerDoor>();
    engine::Types::Add<TriggerRelay>();
    engine::Types::Add<TriggerShowHide>();
    engine::Types::Add<TwinTriggerDoor>();
    engine::Types::Add<WanderingLightFlicker>();
});

}  // namespace game
