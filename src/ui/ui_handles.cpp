#include "ui/ui_handles.h"

#include "core/engine_utilities.h"
#include "engine/pointer/event_trigger.h"
#include "ui/cursor_visibility.h"

namespace game {

using engine::EventTrigger;
using engine::PointerEventData;

namespace {

bool IsAny(const PointerEventData&) { return true; }
bool IsPointerShown(const PointerEventData&) { return CursorVisibility::get_UiInputEnabled(); }

}  // namespace

constinit const UiHandle UiHandle::LeftClick{&EventTrigger::pointerClick,
                                             EngineUtilities::IsLeftButton};
constinit const UiHandle UiHandle::LeftPress{&EventTrigger::pointerDown,
                                             EngineUtilities::IsLeftButton};
constinit const UiHandle UiHandle::RightClick{&EventTrigger::pointerClick,
                                              EngineUtilities::IsRightButton};
constinit const UiHandle UiHandle::RightPress{&EventTrigger::pointerDown,
                                              EngineUtilities::IsRightButton};
constinit const UiHandle UiHandle::AnyClick{&EventTrigger::pointerClick, IsAny};
constinit const UiHandle UiHandle::PointerEnter{&EventTrigger::pointerEnter, IsAny};
constinit const UiHandle UiHandle::PointerExit{&EventTrigger::pointerExit, IsPointerShown};

void UiHandle::Find(const engine::Ref<engine::GameObject>& target, Callback callback) const {
    auto& event = (*EventTrigger::Of(*target)).*event_;
    event.AddListener([test = test_, callback = std::move(callback)](const PointerEventData& data) {
        if (test(data)) callback(data);
    });
}

}  // namespace game
