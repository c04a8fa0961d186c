#pragma once

#include <memory>

namespace engine {

/// Destroys every value that `State` gave out, the latest made first.
void ResetStates();

namespace detail {

/// Has `ResetStates` call `reset` the next time.
void OnResetStates(void (*reset)());

template <class T>
struct StateSlot {
    std::unique_ptr<T> value;

    T& Make() {
        value = std::make_unique<T>();
        OnResetStates([] { slot.value.reset(); });
        return *value;
    }

    static StateSlot slot;
};

template <class T>
constinit inline StateSlot<T> StateSlot<T>::slot;

}  // namespace detail

/// The one T of the process: what code reads through static names (`Time`, `Input`, `Random` ...)
/// lives in such values and nowhere else. It is made at its first use, and anew after
/// `ResetStates`, so that each test starts in a fresh world.
template <class T>
T& State() {
    auto& slot = detail::StateSlot<T>::slot;
    return slot.value ? *slot.value : slot.Make();
}

}  // namespace engine
