#pragma once

#include "engine/content/read.h"
#include "engine/content/wired_event.h"
#include "engine/object/animated_property.h"
#include "engine/object/field.h"
#include "engine/object/type.h"

namespace engine {

// `Type::Field` and `Type::Animated` call these functions, so files that use them must include this
// header. Other files shouldn't: it includes many headers, which slows down compiling.

template <class T, class V, class C>
void DescribeField(TypeInfo& info, std::string_view name, V C::*member) {
    info.fields.push_back(MakeField<T, V>(name, member));
}

template <class T, auto get, auto set>
void DescribeAnimated(TypeInfo& info, std::string_view name) {
    using V = std::remove_cvref_t<std::invoke_result_t<decltype(get), const T&>>;
    info.animated.push_back({std::string(name), AnimatedProperty::KindOf<V>(),
                             [](const Component& component) {
                                 const V value = std::invoke(get, static_cast<const T&>(component));
                                 return AnimatedProperty::ToNumbers(value);
                             },
                             [](Component& component, const Vector4& numbers) {
                                 const V value = AnimatedProperty::FromNumbers<V>(numbers);
                                 if constexpr (std::is_member_object_pointer_v<decltype(set)>) {
                                     static_cast<T&>(component).*set = value;
                                 } else {
                                     std::invoke(set, static_cast<T&>(component), value);
                                 }
                             },
                             AnimatedProperty::Read<V>});
}

}  // namespace engine
