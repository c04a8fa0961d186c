#include "engine/content/types.h"

#include "engine/pointer/event_system.h"
#include "engine/pointer/event_trigger.h"

namespace engine {

static const TypeList pointer([] {
    Types::Add<EventSystem>();
    Types::Add<EventTrigger>();
});

}  // namespace engine
