#include "engine/content/types.h"

#include <algorithm>

#include "engine/base/error.h"
#include "engine/base/format.h"
#include "engine/base/state.h"

namespace engine {

namespace {

struct List {
    void (*add)();
    std::string_view file;
};
std::vector<List>& Lists() {
    static std::vector<List> lists;
    return lists;
}

struct TypeTables {
    std::unordered_map<std::string_view, const TypeInfo*> components;
    /// Source file that adds each component, by the component's name.
    std::unordered_map<std::string_view, std::string_view> files;
    /// Source file whose types are being added.
    std::string_view file;
    std::unordered_map<std::string_view, const TypeInfo*> data;
    std::unordered_map<std::type_index, AssetKind> assets;
    bool isFilled = false;
};

TypeTables& Tables() {
    auto& tables = State<TypeTables>();
    if (!std::exchange(tables.isFilled, true)) {
        for (const List& list : Lists()) {
            tables.file = list.file;
            list.add();
        }
    }
    return tables;
}

template <class Table, class Key>
auto* FindIn(const Table& table, const Key& key) {
    auto found = table.find(key);
    return found == table.end() ? nullptr : &found->second;
}

}  // namespace

TypeList::TypeList(void (*add)(), std::source_location place) {
    Lists().push_back({add, place.file_name()});
}

void Types::Add(const TypeInfo& type, bool isComponent) {
    auto& table = isComponent ? Tables().components : Tables().data;
    auto [there, isNew] = table.emplace(type.name, &type);
    if (!isNew && there->second != &type) {
        throw ArgumentError(Format("there are two types named {0}", type.name));
    }
    if (isComponent) Tables().files[type.name] = Tables().file;
}

void Types::Add(std::type_index asset, AssetKind kind) {
    Tables().assets.insert_or_assign(asset, std::move(kind));
}

const TypeInfo* Types::FindComponent(std::string_view name) {
    auto* found = FindIn(Tables().components, name);
    return found ? *found : nullptr;
}

const TypeInfo* Types::FindData(std::string_view name) {
    auto* found = FindIn(Tables().data, name);
    return found ? *found : nullptr;
}

const AssetKind* Types::FindAsset(std::type_index type) { return FindIn(Tables().assets, type); }

const std::unordered_map<std::type_index, AssetKind>& Types::assets() { return Tables().assets; }

std::vector<std::string_view> Types::ComponentsOf(std::string_view folder) {
    std::vector<std::string_view> names;
    for (const auto& [name, file] : Tables().files) {
        if (file.find(folder) != file.npos) names.push_back(name);
    }
    std::ranges::sort(names);
    return names;
}

}  // namespace engine
