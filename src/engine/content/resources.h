#pragma once

#include <string>
#include <string_view>
#include <typeindex>

#include "engine/object/asset.h"

namespace engine {

class GameObject;

/// The assets that lie in files, each read at its first use.
class Resources {
public:
    /// The asset of type T at this path, which starts at the folder of its kind and has no
    /// extension: "ui/row" is the sprite `content/sprites/ui/row.png`. A `GameObject` is a prefab,
    /// to be read or copied; it never runs. Null when there is none, or when it is of another type;
    /// a broken file raises an `Error`. What was loaded stays.
    template <class T>
    static Ref<T> Load(std::string_view path) {
        return Cast<T>(Load(KindOf<T>(), path));
    }

    /// For `KeyedAssets`, which gives back what it took: then an asset that nobody else loaded is
    /// destroyed.
    static Ref<Object> Take(std::type_index kind, std::string_view path);
    /// Takes once more what is there, so that it stays when others give it back. What comes from no
    /// file stays anyway.
    static void Hold(const Ref<Object>& asset);
    static void GiveBack(const Ref<Object>& asset);

    /// What the files of T are registered as.
    template <class T>
    static std::type_index KindOf() {
        // One kind of file holds all types of stored data, and says itself which.
        if constexpr (std::is_base_of_v<ScriptableObject, T>) {
            return typeid(ScriptableObject);
        } else {
            return typeid(T);
        }
    }
    template <class T>
    static Ref<T> Cast(const Ref<Object>& object) {
        return Ref<T>(dynamic_cast<T*>(object.Get()));
    }

private:
    static Ref<Object> Load(std::type_index kind, std::string_view path);
};

}  // namespace engine
