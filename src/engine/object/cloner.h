#pragma once

#include <memory>
#include <vector>

#include "engine/object/ref.h"

namespace engine {

class GameObject;
class Object;
class TypeInfo;

/// Copies a hierarchy of game objects. Remembers which copy belongs to which original, so that
/// references between the originals become references between the copies.
class Cloner {
public:
    struct Pair {
        const Object* from = nullptr;
        Object* to = nullptr;
        /// Type of the component that was copied; null for a game object.
        const TypeInfo* type = nullptr;
    };

    /// Returns a copy of the object and all below it. The copy has no parent and isn't in a scene
    /// yet.
    std::unique_ptr<GameObject> Copy(const GameObject& from);

    /// Returns a reference to the copy of the object that `ref` points to, or `ref` itself if that
    /// object wasn't copied.
    template <class T>
    Ref<T> Map(const Ref<T>& ref) const {
        const Pair* pair = Find(ref.handle());
        if (!pair) return ref;
        // `ref` may point to a base class part in the middle of the object. In the copy, this part
        // has the same offset from the start of the object.
        const auto distance =
            reinterpret_cast<const char*>(ref.Get()) - reinterpret_cast<const char*>(pair->from);
        return Ref<T>(reinterpret_cast<T*>(reinterpret_cast<char*>(pair->to) + distance),
                      HandleOf(*pair->to));
    }

private:
    std::unique_ptr<GameObject> CopyObjects(const GameObject& from, bool isParentActive);
    void Add(const Object& from, Object& to, const TypeInfo* type);
    const Pair* Find(Handle handle) const;
    static Handle HandleOf(const Object& object);

    std::vector<Pair> pairs_;
};

}  // namespace engine
