#pragma once

#include "engine/base/state.h"
#include "engine/object/behaviour.h"

namespace game {

namespace detail {

template <class T>
struct SingletonState {
    engine::Ref<T> instance;
};

}  // namespace detail

/// A component that others reach through `T::Instance()` for as long as its scene lives.
template <class T>
class Singleton : public engine::Behaviour {
public:
    /// Null when there is none.
    static engine::Ref<T> Instance() { return engine::State<detail::SingletonState<T>>().instance; }
    static void SetInstance(engine::Ref<T> instance) {
        engine::State<detail::SingletonState<T>>().instance = instance;
    }
    static bool HasInstance() { return static_cast<bool>(Instance()); }

    static void Describe(engine::Type<Singleton>& type) {
        type.template Base<engine::Behaviour>();
        type.OnAwake(&Singleton::Awake);
        type.OnDestroy(&Singleton::OnDestroy);
    }

protected:
    /// A derived class that wakes in its own way calls this first. A second component destroys
    /// itself, but not its object.
    void Awake() {
        if (HasInstance() && Instance() == Object::FindObjectOfType<T>()) {
            Destroy(this);
        } else {
            SetInstance(static_cast<T*>(this));
        }
    }

    void OnDestroy() {
        if (Instance() == static_cast<T*>(this)) SetInstance(nullptr);
    }
};

/// The same for components of the shared system scene: the first one survives every scene load, and
/// later ones destroy their whole object.
template <class T>
class PersistentSingleton : public engine::Behaviour {
public:
    /// Null before the first one woke.
    static engine::Ref<T> Instance() { return engine::State<detail::SingletonState<T>>().instance; }

    static void Describe(engine::Type<PersistentSingleton>& type) {
        type.template Base<engine::Behaviour>();
        type.OnAwake(&PersistentSingleton::Awake);
    }

protected:
    virtual void Awake() {
        if (Instance()) {
            Destroy(gameObject());
            return;
        }
        engine::State<detail::SingletonState<T>>().instance = static_cast<T*>(this);
        DontDestroyOnLoad(gameObject());
        Initialize();
    }

    /// Called once, on the component that became the instance.
    virtual void Initialize() {}
};

}  // namespace game
