#pragma once

#include "engine/content/reader.h"
#include "engine/object/component.h"
#include "engine/object/field.h"

namespace engine {

template <class... Args>
class Event;

/// A listener that a content file has added to an event. Copying the event's owner also copies this
/// listener.
template <class... Args>
struct WiredCall {
    WiredMethod wired;

    void operator()(Args... args) const {
        Component* component = wired.component.Get();
        if (!component) return;
        if (wired.takesArguments) {
            auto method = std::bit_cast<void (Component::*)(Args...)>(wired.method);
            (component->*method)(std::forward<Args>(args)...);
        } else {
            (component->*wired.method)();
        }
    }
};

/// Reads `[path, Method]` or a list of such pairs. These listeners replace those that another
/// content file, such as a prefab, has added to the event.
template <class... Args>
void ReadValue(Event<Args...>& event, const ContentNode& node, ContentReader& reader) {
    auto add = [&](const ContentNode& pair) {
        event.AddListener(WiredCall<Args...>{reader.FindMethod(pair, typeid(void(Args...)))});
    };
    event.template RemoveAll<WiredCall<Args...>>();
    if (node.IsNothing()) return;
    auto& items = node.List();
    if (!items.empty() && items.front().IsList()) {
        std::for_each(items.begin(), items.end(), add);
    } else {
        add(node);
    }
}

template <class... Args>
void CopyValue(const Event<Args...>& from, Event<Args...>& to, const Cloner& cloner) {
    from.template ForEach<WiredCall<Args...>>([&](WiredCall<Args...> call) {
        call.wired.component = cloner.Map(call.wired.component);
        to.AddListener(call);
    });
}

}  // namespace engine
