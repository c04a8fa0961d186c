#include "engine/object/behaviour.h"

#include "engine/base/error.h"
#include "engine/base/format.h"
#include "engine/base/state.h"
#include "engine/object/life_cycle.h"
#include "engine/object/scheduler.h"

namespace engine {

void Behaviour::SetEnabled(bool enabled) {
    if (enabled == enabled_) return;
    enabled_ = enabled;
    // Before `Awake`, only store the value: `Settle` would call `Awake` too early, or in a prefab.
    // `OnEnable` is called right after `Awake`, if `enabled_` is still true then.
    if (awake_) LifeCycle::Settle(*this);
}

bool Behaviour::isActiveAndEnabled() const { return enabled_ && gameObject()->activeInHierarchy(); }

RunningCoroutine Behaviour::StartCoroutine(Coroutine routine) {
    if (!gameObject()->activeInHierarchy()) {
        throw Error(Format("{0} is inactive and can't start a coroutine", name()));
    }
    return State<Scheduler>().Start(*this, std::move(routine));
}

void Behaviour::StopCoroutine(const RunningCoroutine& routine) { State<Scheduler>().Stop(routine); }
void Behaviour::StopAllCoroutines() { State<Scheduler>().StopAll(*this); }

bool RunningCoroutine::isRunning() const { return State<Scheduler>().IsRunning(*this); }

void Behaviour::Invoke(std::string_view method, float delay) {
    State<Scheduler>().Invoke(*this, method, delay, 0.0f);
}

void Behaviour::InvokeRepeating(std::string_view method, float delay, float period) {
    constexpr float shortest = 1e-5f;
    if (!(period >= shortest)) {
        throw ArgumentError(
            Format("the period of a repeated call must be above 0 seconds, not {0}", period));
    }
    State<Scheduler>().Invoke(*this, method, delay, period);
}

void Behaviour::CancelInvoke(std::string_view method) {
    State<Scheduler>().CancelInvoke(*this, method);
}

void Behaviour::Describe(Type<Behaviour>& type) {
    type.Method("SetEnabled", &Behaviour::SetEnabled);
}

}  // namespace engine
