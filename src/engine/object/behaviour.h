#pragma once

#include <string_view>
#include <vector>

#include "engine/base/state.h"
#include "engine/object/coroutine.h"
#include "engine/object/game_object.h"

namespace engine {

/// A component that can be switched off, run coroutines and call itself later.
class Behaviour : public Component {
public:
    bool enabled() const { return enabled_; }
    void SetEnabled(bool enabled);
    /// Switched on, and active with all its parents.
    bool isActiveAndEnabled() const;

    /// Runs the routine to its first wait at once, then on after each frame's updates. It ends when
    /// the object is deactivated or destroyed, not when only this component is switched off.
    RunningCoroutine StartCoroutine(Coroutine routine);
    void StopCoroutine(const RunningCoroutine& routine);
    void StopAllCoroutines();

    /// Calls a described method after `delay` seconds of scaled time, also if the object was
    /// switched off meanwhile. An unknown name is an error.
    void Invoke(std::string_view method, float delay);
    /// The same, then again every `period` seconds.
    void InvokeRepeating(std::string_view method, float delay, float period);
    /// Takes back what waits under this name; there may be nothing.
    void CancelInvoke(std::string_view method);

    static void Describe(Type<Behaviour>& type);

protected:
    /// Adds it to `Running<T>()`, and takes it out again.
    template <class T>
    void Enlist() {
        State<std::vector<T*>>().push_back(static_cast<T*>(this));
    }
    template <class T>
    void Delist() {
        std::erase(State<std::vector<T*>>(), static_cast<T*>(this));
    }
};

/// The components of a type that run, in the order in which they began to. A type whose room looks
/// at all of them takes part by
///
///     type.On<ShowCallback>(&Mine::Enlist<Mine>);
///     type.On<HideCallback>(&Mine::Delist<Mine>);
template <class T>
const std::vector<T*>& Running() {
    return State<std::vector<T*>>();
}

}  // namespace engine
