#pragma once

#include <algorithm>
#include <string_view>
#include <vector>

#include "engine/base/state.h"
#include "engine/object/coroutine.h"
#include "engine/object/game_object.h"

namespace engine {

/// What `Running` gives. Those who leave are taken out together, once somebody looks: thousands may
/// go in one frame.
template <class T>
class RunningList {
public:
    void Add(T* one) {
        TakeOut();
        all_.push_back(one);
    }
    void Remove(T* one) { leaving_.push_back(one); }
    const std::vector<T*>& all() {
        TakeOut();
        return all_;
    }

private:
    void TakeOut() {
        if (leaving_.empty()) return;
        std::sort(leaving_.begin(), leaving_.end());
        std::erase_if(all_, [&](T* one) {
            return std::binary_search(leaving_.begin(), leaving_.end(), one);
        });
        leaving_.clear();
    }

    std::vector<T*> all_;
    std::vector<T*> leaving_;
};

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
    /// Calls it after `delay` seconds, then again every `period` seconds.
    void InvokeRepeating(std::string_view method, float delay, float period);
    /// Takes back what waits under this name; there may be nothing.
    void CancelInvoke(std::string_view method);

    static void Describe(Type<Behaviour>& type);

protected:
    /// Adds it to `Running<T>()`, and takes it out again.
    template <class T>
    void Enlist() {
        State<RunningList<T>>().Add(static_cast<T*>(this));
    }
    template <class T>
    void Delist() {
        State<RunningList<T>>().Remove(static_cast<T*>(this));
    }
};

/// The components of a type that run, in the order in which they began to. A type whose room looks
/// at all of them takes part by
///
///     type.On<ShowCallback>(&Mine::Enlist<Mine>);
///     type.On<HideCallback>(&Mine::Delist<Mine>);
template <class T>
const std::vector<T*>& Running() {
    return State<RunningList<T>>().all();
}

}  // namespace engine
