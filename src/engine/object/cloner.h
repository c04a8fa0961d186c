#pragma once

#include <memory>
#include <vector>

#include "engine/object/ref.h"

namespace engine {

class GameObject;
class Object;
class TypeInfo;

/// While a hierarchy is copied: knows the copy of each object in it.
class Cloner {
public:
    struct Pair {
        const Object* from = nullptr;
        Object* to = nullptr;
        /// Null for game objects.
        const TypeInfo* type = nullptr;
    };

    /// A copy of the object with all below it, placed nowhere.
    std::unique_ptr<GameObject> Copy(const GameObject& from);

    /// The copy of what `ref` names when that was copied too, else `ref` itself.
    template <class T>
    Ref<T> Map(const Ref<T>& ref) const {
        const Pair* pair = Find(ref.handle());
        if (!pair) return ref;
        // Original and copy are of one type, so each of their parts lies at the same distance.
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
