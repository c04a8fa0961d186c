#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/game_object.h"

namespace engine {

/// Calls one kind of per-frame callback on all running components that have it, by their order
/// number, then in order of creation.
class UpdateList {
public:
    using Method = void (Component::*)();

    explicit UpdateList(const char* callback) : callback_(callback) {}

    void Add(Component& component, Method method);
    void Remove(Component& component);

    /// Who is added meanwhile gets its first call in the next run.
    void Run();

private:
    struct Entry {
        uint64_t order;
        Component* component;
        Method method;
    };

    static uint64_t OrderOf(const Component& component);
    void Merge();

    const char* callback_;
    /// Sorted. Who left has a null component until the next merge.
    std::vector<Entry> entries_;
    std::vector<Entry> added_;
    bool hasGaps_ = false;
};

/// Brings objects to life and takes it from them: the one place that decides when components are
/// told.
class LifeCycle {
public:
    /// Brings an object that was just placed, with all below it, to the state that its flags and
    /// its parents ask for.
    static void Activate(GameObject& object);
};

}  // namespace engine
