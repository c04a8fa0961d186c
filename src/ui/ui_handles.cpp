#include "ui/ui_handles.h"

#include "core/engine_utilities.h"
#include "engine/canvas/event_trigger.h"
#include "ui/cursor_visibility.h"

namespace game {

using engine::EventTrigger;
using engine::PointerEventData;

namespace {

bool IsAny(const PointerEventData&) { return true; }
bool IsPointerShown(const PointerEventData&) { return CursorVisibility::get_UiInputEnabled(); }

}  // namespace

constinit const UiHandle UiHandleA{&EventTrigger::pointerClick, EngineUtilities::IsLeftButton};
constinit const UiHandle UiHandleB{&EventTrigger::pointerDown, EngineUtilities::IsLeftButton};
constinit const UiHandle UiHandleC{&EventTrigger::pointerClick, EngineUtilities::IsRightButton};
constinit const UiHandle UiHandleD{&EventTrigger::pointerDown, EngineUtilities::IsRightButton};
constinit const UiHandle UiHandleE{&EventTrigger::pointerClick, IsAny};
constinit const UiHandle UiHandleF{&EventTrigger::pointerEnter, IsAny};
constinit const UiHandle UiHandleG{&EventTrigger::pointerExit, IsPointerShown};

void UiHandle::Find(const engine::Ref<engine::GameObject>& target, Callback callback) const {
    auto& event = (*EventTrigger::Of(*target)).*event_;
    event.AddListener([test = test_, callback = std::move(callback)](const PointerEventData& data) {
        if (test(data)) callback(data);
    });
}

}  // namespace game
