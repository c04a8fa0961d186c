#pragma once

#include <functional>
#include <memory>
#include <source_location>
#include <string>
#include <string_view>
#include <typeindex>
#include <unordered_map>
#include <vector>

#include "engine/object/asset.h"
#include "engine/object/component.h"
#include "engine/object/describe.h"

namespace engine {

/// How the files of one kind become assets.
struct AssetKind {
    using Keep = std::function<void(std::unique_ptr<Object>)>;

    /// Below the content folder.
    std::string folder;
    std::string extension;
    /// Hands the asset to `keep`, then may read values that refer to it. A broken file raises an
    /// `Error`.
    std::function<void(const std::string& file, const Keep& keep)> read;
};

/// What content can name: components, stored data and kinds of asset files. Whoever lists types may
/// describe them in the same file, so all that takes comes along.
class Types {
public:
    /// A component or a stored data asset. Two types of one name are an error.
    template <class T>
    static void Add() {
        static_assert(std::is_base_of_v<Component, T> || std::is_base_of_v<ScriptableObject, T>);
        static_assert(std::is_default_constructible_v<T>);
        Add(TypeOf<T>(), std::is_base_of_v<Component, T>);
    }
    /// Data whose type isn't a class of its own.
    static void AddData(const TypeInfo& type) { Add(type, false); }
    /// Files of this folder and extension are assets of type T, which `read` makes.
    template <class T>
    static void Add(std::string folder, std::string extension,
                    std::unique_ptr<T> (*read)(const std::string& file)) {
        Add(typeid(T), {std::move(folder), std::move(extension),
                        [read](auto& file, auto& keep) { keep(read(file)); }});
    }
    static void Add(std::type_index asset, AssetKind kind);

    /// Each is null when there is none.
    static const TypeInfo* FindComponent(std::string_view name);
    static const TypeInfo* FindData(std::string_view name);
    static const AssetKind* FindAsset(std::type_index type);
    static const std::unordered_map<std::type_index, AssetKind>& assets();
    /// The names of the components that lists below a folder of `src` add, in alphabetical order.
    static std::vector<std::string_view> ComponentsOf(std::string_view folder);

private:
    static void Add(const TypeInfo& type, bool isComponent);
};

/// What one folder adds to `Types`. Each has its list in `types.cpp`, one type a line:
///
///     static const engine::TypeList samples([] {
///         engine::Types::Add<Spin>();
///     });
class TypeList {
public:
    explicit TypeList(void (*add)(), std::source_location place = std::source_location::current());
};

}  // namespace engine
