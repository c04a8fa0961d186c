#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/object/game_object.h"
#include "engine/object/world.h"

namespace engine {

/// Logs what went wrong in a callback, with the object's path: the same fault of the same object
/// once, then again at its 10th, its 100th and each 1000th time.
void ReportError(const Component& component, std::string_view moment, std::string_view error);

/// Makes a call for a component. An error ends this call only.
template <class Call>
void Guarded(const Component& component, std::string_view moment, Call call) {
    try {
        call();
    } catch (const std::exception& error) {
        ReportError(component, moment, error.what());
    }
}

/// Has `visit` look at each component that an object has now. It may add components, and destroy
/// any of them, and the object too: who is gone isn't looked at any more.
template <class Visit>
void VisitComponents(const Ref<GameObject>& object, Visit visit) {
    if (!object) return;
    for (auto& component : object->GetComponents<Component>()) {
        if (component) visit(*component);
    }
}

/// Calls the components of an object that run and take part in the moment.
template <class Kind, class Arg>
void TellComponents(const Ref<GameObject>& object, Arg& arg) {
    static const std::string moment = detail::TypeName<Kind>();
    VisitComponents(object, [&](Component& component) {
        const auto method = component.type().template Find<Kind>();
        if (!method || !component.isRunning()) return;
        Guarded(component, moment, [&] { (component.*method)(arg); });
    });
}

/// Calls one per-frame callback on all running components that have it: by their order number, then
/// in order of creation.
class UpdateList {
public:
    using Method = void (Component::*)();

    explicit UpdateList(const char* moment) : moment_(moment) {}

    void Add(Component& component, Method method);
    void Remove(const Component& component);

    /// A component that joins meanwhile gets its first call in the next run.
    void Run();

private:
    struct Entry {
        uint64_t order;
        Component* component;
        Method method;

        bool operator<(const Entry& other) const { return order < other.order; }
    };

    Entry* Find(const Component& component);
    void Merge();

    const char* moment_;
    /// Both are sorted. One that left has a null component until the next run.
    std::vector<Entry> entries_;
    std::vector<Entry> joined_;
    bool hasGaps_ = false;
};

/// Brings objects to life and takes it from them: the one place that decides when components are
/// told what.
class LifeCycle {
public:
    /// Has new objects, and all below them, join those that run. All are in their place before the
    /// first one wakes.
    static void Place(std::vector<std::unique_ptr<GameObject>> objects, ObjectGroup& group);
    static void Place(std::unique_ptr<GameObject> object, ObjectGroup& group);

    /// `Start` of all that still wait for it.
    static void RunStarts();
    static void RunFixedUpdates();
    static void RunUpdates();
    static void RunLateUpdates();
    /// Destroys what `Destroy` was asked for, then frees the memory of all that is gone.
    static void RunDestroys();

    /// Keeps the memory of an object that has no place any more until the frame ends.
    static void Bury(std::unique_ptr<Object> object);
    /// The object or component is told, leaves its place, and reads as null from then on.
    static void Destroy(Object& object);
    /// All objects of the group, and what comes to it meanwhile.
    static void DestroyAll(ObjectGroup& group);

private:
    friend class Behaviour;
    friend class GameObject;
    friend class Object;
    friend class Transform;
    friend class UpdateList;
    struct Lists;

    /// After a change of flags or parents: tells all that it concerns. `isNew` objects have the
    /// right flags already, but were never told.
    static void Refresh(GameObject& object, bool isNew = false);
    /// Wakes, enables or disables one component of a placed object, as its flags ask for.
    static void Settle(Component& component);

    static void SetFlags(GameObject& object, bool active, bool isNew,
                         std::vector<Component*>& changed);
    static void Start(Component& component);
    static void Enable(Component& component);
    static void Disable(Component& component);
    static void Tell(Component& component, UpdateList::Method method, std::string_view moment);
    /// Tells all components below that they are destroyed.
    static void TellDestroyed(GameObject& object);
    static void TellDestroyed(Component& component, const GameObject& destroyed);
    static void AddAwake(GameObject& object, std::vector<Component*>& awake);
    static void Expire(GameObject& object);
};

}  // namespace engine
