#pragma once

#include <string_view>
#include <vector>

#include "engine/object/object.h"
#include "engine/object/type.h"

namespace engine {

/// A part of a game object. Its type describes itself by a static `Describe`.
class Component : public Object {
public:
    ~Component() override;

    /// The name of the game object.
    const std::string& name() const override;
    void SetName(std::string name) override;

    /// Both are there from before `Awake` until after `OnDestroy`; never null.
    GameObject* gameObject() const { return gameObject_; }
    Transform* transform() const;

    /// Woken, switched on, and active with all its parents.
    bool isRunning() const { return running_; }

    const TypeInfo& type() const { return *type_; }
    /// Counts up with every component made; updates of one `UpdateOrder` run in this order.
    uint32_t serial() const { return serial_; }

    /// As the functions of the same names in `GameObject`.
    template <class T>
    Ref<T> GetComponent() const;
    template <class T>
    Ref<T> GetComponentInChildren() const;
    template <class T>
    Ref<T> GetComponentInParent() const;
    template <class T>
    std::vector<Ref<T>> GetComponentsInChildren(bool includeInactive = false) const;

    static void Describe(Type<Component>&) {}

private:
    friend class Behaviour;
    friend class Cloner;
    friend class GameObject;
    friend class LifeCycle;
    friend class UpdateList;

    bool enabled_ = true;
    /// `Awake` was called, `OnDestroy` not yet.
    bool awake_ = false;
    bool started_ = false;
    /// Between enable and disable: switched on, and active with all parents.
    bool running_ = false;
    bool dying_ = false;

protected:
    /// Of a transform: it is a rectangle. It stands here since here it takes no room.
    bool hasLayout_ = false;

private:
    GameObject* gameObject_ = nullptr;
    const TypeInfo* type_ = nullptr;
    uint32_t serial_ = 0;
};

}  // namespace engine
