#pragma once

#include <functional>

#include "engine/canvas/pointer_event.h"
#include "engine/object/ref.h"

namespace engine {
class EventTrigger;
template <class... Args>
class Event;
}  // namespace engine

namespace game {

/// Something that the pointer does with an object. There is one for each kind of it:
///
///     UiHandleA.Find(row, [this](auto&) { Choose(); });
class UiHandle {
public:
    using Callback = std::function<void(const engine::PointerEventData&)>;
    using Event = engine::Event<const engine::PointerEventData&> engine::EventTrigger::*;
    using Test = bool (*)(const engine::PointerEventData&);

    constexpr UiHandle(Event event, Test test) : event_(event), test_(test) {}

    /// Calls back from now on, for as long as the object lives. Whoever asks twice is called twice.
    void Find(const engine::Ref<engine::GameObject>& target, Callback callback) const;

private:
    Event event_;
    Test test_;
};

/// The left button clicks, and goes down.
extern const UiHandle UiHandleA;
extern const UiHandle UiHandleB;
/// The right button clicks, and goes down.
extern const UiHandle UiHandleC;
extern const UiHandle UiHandleD;
/// Any button clicks.
extern const UiHandle UiHandleE;
/// The pointer comes, and leaves. One that is hidden has left nothing.
extern const UiHandle UiHandleF;
extern const UiHandle UiHandleG;

}  // namespace game
