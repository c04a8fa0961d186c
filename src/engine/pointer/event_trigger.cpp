#include "engine/pointer/event_trigger.h"

#include "engine/object/describe.h"

namespace engine {

Ref<EventTrigger> EventTrigger::Of(GameObject& object) {
    auto trigger = object.GetComponent<EventTrigger>();
    return trigger ? trigger : object.AddComponent<EventTrigger>();
}

void EventTrigger::Describe(Type<EventTrigger>& type) {
    type.Base<Behaviour>();
    type.Field("pointerEnter", &EventTrigger::pointerEnter);
    type.Field("pointerExit", &EventTrigger::pointerExit);
    type.Field("pointerDown", &EventTrigger::pointerDown);
    type.Field("pointerClick", &EventTrigger::pointerClick);
}

}  // namespace engine
