#pragma once

#include <cstddef>
#include <optional>
#include <string_view>
#include <utility>

namespace engine {

namespace detail {

/// What the compiler calls the values: "engine::Key::A, (engine::Key)1, ...", where the first is an
/// enumerator, the second a value that has none.
template <class Enum, Enum... values>
consteval auto EnumeratorList() {
    // With `auto`, this ends with "values = {...}]" by g++, and "values = <...>]" by clang++.
    std::string_view list = __PRETTY_FUNCTION__;
    list.remove_prefix(list.find("values = ") + 10);
    list.remove_suffix(2);
    return list;
}

template <class Enum, size_t... values>
consteval std::string_view EnumeratorList(std::index_sequence<values...>) {
    return EnumeratorList<Enum, static_cast<Enum>(values)...>();
}

/// Its place in the list.
std::optional<int> FindEnumerator(std::string_view list, std::string_view name);

/// The name at this place; empty when the value has none.
std::string_view EnumeratorAt(std::string_view list, int value);

}  // namespace detail

/// The enumerator that the code calls `name`, if its value is 0 to 255.
template <class Enum>
std::optional<Enum> EnumFromName(std::string_view name) {
    static constexpr auto list = detail::EnumeratorList<Enum>(std::make_index_sequence<256>());
    auto value = detail::FindEnumerator(list, name);
    return value ? std::optional(static_cast<Enum>(*value)) : std::nullopt;
}

/// What the code calls a value of 0 to 255; empty for one that no enumerator has, and for others.
template <class Enum>
std::string_view EnumName(Enum value) {
    static constexpr auto list = detail::EnumeratorList<Enum>(std::make_index_sequence<256>());
    const int number = static_cast<int>(value);
    return number < 0 || number > 255 ? "" : detail::EnumeratorAt(list, number);
}

}  // namespace engine
