#pragma once

#include <string_view>

#include "engine/object/component.h"

namespace engine {

/// The types that content names. Each folder adds its own when the program starts, one a line.
class Types {
public:
    /// A component or a stored data asset. Two types of one name are an error.
    template <class T>
    static void Add() {
        static_assert(std::is_base_of_v<Object, T>);
        Add(TypeOf<T>(), std::is_base_of_v<Component, T>);
    }

    /// Null when there is none of this name.
    static const TypeInfo* FindComponent(std::string_view name);
    static const TypeInfo* FindData(std::string_view name);

private:
    static void Add(const TypeInfo& type, bool isComponent);
};

}  // namespace engine
