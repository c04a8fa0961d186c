#pragma once

#include "engine/base/state.h"
#include "engine/object/behaviour.h"

namespace game {

/// Where everybody finds the one component of type T.
template <class T>
class InstanceOf {
public:
    /// Null when there is none.
    static engine::Ref<T> Instance() { return engine::State<Registered>().instance; }
    static void SetInstance(engine::Ref<T> instance) {
        engine::State<Registered>().instance = instance;
    }
    static bool HasInstance() { return static_cast<bool>(Instance()); }

private:
    struct Registered {
        engine::Ref<T> instance;
    };
};

/// A component that others reach through `T::Instance()` for as long as its scene lives.
template <class T>
class Singleton : public engine::Behaviour, public InstanceOf<T> {
public:
    static void Describe(engine::Type<Singleton>& type) {
        type.template Base<engine::Behaviour>();
        type.OnAwake(&Singleton::Awake);
        type.OnDestroy(&Singleton::OnDestroy);
    }

protected:
    /// A derived class that wakes in its own way calls this first. A second component destroys
    /// itself, but not its object.
    void Awake() {
        if (T::HasInstance() && T::Instance() == FindObjectOfType<T>()) {
            Destroy(this);
        } else {
            T::SetInstance(static_cast<T*>(this));
        }
    }

    void OnDestroy() {
        if (T::Instance() == static_cast<T*>(this)) T::SetInstance(nullptr);
    }
};

/// The same for components of the shared system scene: the first one survives every scene load, and
/// later ones destroy their whole object.
template <class T>
class PersistentSingleton : public engine::Behaviour, public InstanceOf<T> {
public:
    static void Describe(engine::Type<PersistentSingleton>& type) {
        type.template Base<engine::Behaviour>();
        type.OnAwake(&PersistentSingleton::Awake);
    }

protected:
    virtual void Awake() {
        if (T::HasInstance()) {
            Destroy(gameObject());
            return;
        }
        T::SetInstance(static_cast<T*>(this));
        DontDestroyOnLoad(gameObject());
        Initialize();
    }

    /// Called once, on the component that became the instance.
    virtual void Initialize() {}
};

}  // namespace game
