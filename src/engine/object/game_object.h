#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/component.h"
#include "engine/object/transform.h"

namespace engine {

class Scene;
struct ObjectGroup;

enum class PrimitiveType {
    Sphere = 0,
    /// Two units high.
    Cylinder = 2,
    Cube = 3,
};

/// A thing in a scene: a place among others, and the components that make it what it is.
/// It belongs to its parent, a root object to its scene; a prefab belongs to the assets and never
/// runs.
class GameObject final : public Object {
public:
    /// Made at the root of the active scene, with these components in this order, each woken at
    /// once.
    template <class... Components>
    static Ref<GameObject> Create(std::string name = "New Game Object");

    /// A plain thing to see and to touch, at the root of the active scene.
    static Ref<GameObject> CreatePrimitive(PrimitiveType type);

    /// An object that belongs to nobody yet, and runs once it is placed.
    explicit GameObject(std::string name, const TypeInfo& transform = TypeOf<Transform>());
    ~GameObject() override;

    const std::string& name() const override { return name_; }
    void SetName(std::string name) override { name_ = std::move(name); }

    /// Its own flag, and with those of all parents. On a prefab the parents end at its root.
    bool activeSelf() const { return activeSelf_; }
    bool activeInHierarchy() const { return activeInHierarchy_; }
    /// Wakes, enables or disables everything below within the call.
    void SetActive(bool active);

    /// 0 to 31.
    int layer = 0;
    bool isStatic = false;

    const std::string& tag() const { return tag_; }
    void SetTag(std::string tag) { tag_ = std::move(tag); }
    bool CompareTag(std::string_view tag) const { return tag_ == tag; }

    /// The scene that it stands in; an invalid one for kept objects and prefabs.
    Scene scene() const;
    /// It belongs to a scene or to the kept objects, and so runs. A prefab never does.
    bool IsPlaced() const;
    /// Never null.
    Transform* transform() const { return transform_; }

    /// Wakes it within the call when the object is active, else when that comes to be.
    template <class T>
    Ref<T> AddComponent() {
        return Ref<T>(static_cast<T*>(AddComponent(TypeOf<T>())));
    }
    Component* AddComponent(const TypeInfo& type);

    /// T may be a base class or an interface. These look at inactive objects too; a miss is null.
    template <class T>
    Ref<T> GetComponent() const;
    template <class T>
    std::vector<Ref<T>> GetComponents() const;

    /// Looks here first, then at the children, depth first; active objects only.
    template <class T>
    Ref<T> GetComponentInChildren() const;
    /// Looks here first, then at the parents.
    template <class T>
    Ref<T> GetComponentInParent() const;
    /// Parents before children, in sibling order. Without the flag, only those on active objects.
    template <class T>
    std::vector<Ref<T>> GetComponentsInChildren(bool includeInactive = false) const;

    /// Calls the described method without arguments on every component of this object and all below
    /// it, inactive ones too, but for those that never woke. Nobody has to have it.
    void BroadcastMessage(std::string_view method);

    /// The first active object of this name (with this tag) over all scenes, or null.
    static Ref<GameObject> Find(std::string_view name);
    static Ref<GameObject> FindWithTag(std::string_view tag);

    const std::vector<std::unique_ptr<Component>>& components() const { return components_; }

    /// Adds itself, then all below it: parents before children, in sibling order.
    void AddHierarchyTo(std::vector<GameObject*>& objects, bool includeInactive);
    /// Over all scenes, in their order, then the kept objects.
    static std::vector<GameObject*> AllActive();

private:
    friend class Cloner;
    friend class LifeCycle;
    friend class Object;
    friend class ObjectList;
    friend class Scheduler;
    friend class Transform;

    /// Makes a component that knows nothing of its neighbours yet.
    Component* Make(const TypeInfo& type);

    static Ref<GameObject> CreateInActiveScene(std::string name);

    GameObject* Parent() const;

    std::string name_;
    std::string tag_;
    std::vector<std::unique_ptr<Component>> components_;
    Transform* transform_ = nullptr;
    /// Where a root belongs; null for all others.
    ObjectGroup* group_ = nullptr;
    bool activeSelf_ = true;
    bool activeInHierarchy_ = true;
    /// It is being destroyed, alone or with a parent: it stays off, and where it is.
    bool dying_ = false;
    /// In the list that owns it, which keeps it up to date.
    uint32_t place_ = 0;
    /// How often it was switched off, alone or with its parents.
    uint32_t pauseCount_ = 0;
};

template <class... Components>
Ref<GameObject> GameObject::Create(std::string name) {
    auto object = CreateInActiveScene(std::move(name));
    (object->AddComponent<Components>(), ...);
    return object;
}

template <class T>
Ref<T> GameObject::GetComponent() const {
    for (auto& component : components_) {
        if (T* found = component->type().Cast<T>(component.get())) {
            return Ref<T>(found, component->handle());
        }
    }
    return nullptr;
}

template <class T>
std::vector<Ref<T>> GameObject::GetComponents() const {
    std::vector<Ref<T>> all;
    for (auto& component : components_) {
        if (T* found = component->type().Cast<T>(component.get())) {
            all.emplace_back(found, component->handle());
        }
    }
    return all;
}

template <class T>
Ref<T> GameObject::GetComponentInChildren() const {
    std::vector<GameObject*> objects;
    const_cast<GameObject*>(this)->AddHierarchyTo(objects, false);
    for (GameObject* object : objects) {
        if (auto found = object->GetComponent<T>()) return found;
    }
    return nullptr;
}

template <class T>
Ref<T> GameObject::GetComponentInParent() const {
    for (const GameObject* object = this; object; object = object->Parent()) {
        if (auto found = object->GetComponent<T>()) return found;
    }
    return nullptr;
}

template <class T>
std::vector<Ref<T>> GameObject::GetComponentsInChildren(bool includeInactive) const {
    std::vector<GameObject*> objects;
    const_cast<GameObject*>(this)->AddHierarchyTo(objects, includeInactive);
    std::vector<Ref<T>> all;
    for (GameObject* object : objects) {
        auto found = object->GetComponents<T>();
        all.insert(all.end(), found.begin(), found.end());
    }
    return all;
}

template <class T>
Ref<T> Component::GetComponent() const {
    return gameObject_->GetComponent<T>();
}
template <class T>
Ref<T> Component::GetComponentInChildren() const {
    return gameObject_->GetComponentInChildren<T>();
}
template <class T>
Ref<T> Component::GetComponentInParent() const {
    return gameObject_->GetComponentInParent<T>();
}
template <class T>
std::vector<Ref<T>> Component::GetComponentsInChildren(bool includeInactive) const {
    return gameObject_->GetComponentsInChildren<T>(includeInactive);
}

template <class T>
Ref<T> Object::FindObjectOfType() {
    for (GameObject* object : GameObject::AllActive()) {
        if constexpr (std::is_same_v<T, GameObject>) {
            return Ref<T>(object);
        } else if (auto found = object->GetComponent<T>()) {
            return found;
        }
    }
    return nullptr;
}

template <class T>
std::vector<Ref<T>> Object::FindObjectsOfType() {
    std::vector<Ref<T>> all;
    for (GameObject* object : GameObject::AllActive()) {
        if constexpr (std::is_same_v<T, GameObject>) {
            all.emplace_back(object);
        } else {
            auto found = object->GetComponents<T>();
            all.insert(all.end(), found.begin(), found.end());
        }
    }
    return all;
}

}  // namespace engine
