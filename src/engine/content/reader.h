#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "engine/content/node.h"
#include "engine/object/game_object.h"
#include "engine/object/ref.h"
#include "engine/object/type.h"

namespace engine {

/// A component's method that content names.
struct WiredMethod {
    Ref<Component> component;
    void (Component::*method)() = nullptr;
    bool takesArguments = false;
};

/// Builds objects from a scene or prefab file: first all objects with their components, then the
/// values of these, so that a value may refer to any object of the file. What the file asks for
/// and can't have raises an `Error` with file and line.
class ContentReader {
public:
    static constexpr size_t maxPieces = 500'000;
    static constexpr size_t maxPrefabDepth = 16;

    /// The root objects of a scene file. They belong to the caller and haven't woken.
    std::vector<std::unique_ptr<GameObject>> ReadScene(const ContentNode& scene);
    /// The object that a prefab file describes, as yet without its values: these may refer back to
    /// the prefab, once it can be found.
    std::unique_ptr<GameObject> BuildPrefab(const ContentNode& prefab);
    void ReadValues();

    /// Whose value is being read; null for a data asset.
    Component* owner() const { return owner_; }

    // For those who read values. A path ("../Panel/Label") starts at the object whose value is
    // being read. It leads to something, or raises an error.

    /// `{prefab: NAME}` leads to a prefab.
    Ref<GameObject> FindObject(const ContentNode& path) const;

    /// T is a component's class, a base of it or an interface.
    template <class T>
    Ref<T> FindComponent(const ContentNode& path) const {
        auto cast = [](Component* component) -> void* { return dynamic_cast<T*>(component); };
        Part part = FindPart(path, cast, detail::TypeName<T>());
        return Ref<T>(static_cast<T*>(part.pointer), part.handle);
    }

    /// What `[path, Method]` names: a described method that takes what the signature says, or
    /// nothing.
    WiredMethod FindMethod(const ContentNode& pair, const std::type_info& signature) const;

private:
    struct Part {
        void* pointer;
        Handle handle;
    };
    /// Values that are read once all objects are there.
    struct Values {
        Component* owner;
        const ContentNode* node;
    };

    Part FindPart(const ContentNode& path, void* (*cast)(Component*),
                  const std::string& type) const;

    /// `isThere`: the objects come from a prefab, and the file says what differs.
    void BuildObjects(const ContentNode& map, GameObject* parent, bool isThere);
    GameObject& AddObject(const ContentNode& node, GameObject* parent);
    void BuildObject(const ContentNode& node, GameObject& object, bool isThere);
    void BuildFromPrefab(const ContentNode& name, GameObject& object);
    void BuildComponents(const ContentNode& node, const TypeInfo& type, GameObject& object);
    void SetProperty(const ContentNode& node, GameObject& object);
    GameObject* FindRoot(std::string_view name) const;
    /// Small prefabs inside each other could ask for any number of things.
    void CountPieces(const ContentNode& node, size_t count);

    std::vector<std::unique_ptr<GameObject>> roots_;
    std::vector<Values> values_;
    /// The prefabs that are being built, each inside the one before it.
    std::vector<const ContentNode*> openPrefabs_;
    Component* owner_ = nullptr;
    /// Objects, components and their values so far.
    size_t pieceCount_ = 0;
};

}  // namespace engine
