#include "engine/content/types.h"

#include "engine/base/error.h"
#include "engine/base/format.h"
#include "engine/base/state.h"

namespace engine {

namespace {

using TypeTable = std::map<std::string_view, const TypeInfo*>;

struct TypesState {
    TypeTable components;
    TypeTable data;
};

const TypeInfo* FindIn(const TypeTable& table, std::string_view name) {
    auto found = table.find(name);
    return found == table.end() ? nullptr : found->second;
}

}  // namespace

void Types::Add(const TypeInfo& type, bool isComponent) {
    auto& state = State<TypesState>();
    auto& table = isComponent ? state.components : state.data;
    auto [there, isNew] = table.emplace(type.name, &type);
    if (!isNew && there->second != &type) {
        throw ArgumentError(Format("There are two types named {0}", type.name));
    }
}

const TypeInfo* Types::FindComponent(std::string_view name) {
    return FindIn(State<TypesState>().components, name);
}

const TypeInfo* Types::FindData(std::string_view name) {
    return FindIn(State<TypesState>().data, name);
}

}  // namespace engine
