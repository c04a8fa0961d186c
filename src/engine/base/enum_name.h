#pragma once

#include <cstddef>
#include <optional>
#include <string_view>
#include <utility>

namespace engine {

namespace detail {

/// g++ ends its own name for this with "values = {engine::Key::A, (engine::Key)1, ...}]": the first
/// is an enumerator, the second a value that has none.
template <class Enum, Enum... values>
consteval std::string_view EnumeratorList() {
    return __PRETTY_FUNCTION__;
}

template <class Enum, size_t... values>
consteval std::string_view EnumeratorList(std::index_sequence<values...>) {
    return EnumeratorList<Enum, static_cast<Enum>(values)...>();
}

/// Its place in the list.
std::optional<int> FindEnumerator(std::string_view list, std::string_view name);

/// Whether the value at this place has a name.
bool HasEnumerator(std::string_view list, int value);

}  // namespace detail

/// The enumerator that the code calls `name`, if its value is 0 to 255.
template <class Enum>
std::optional<Enum> EnumFromName(std::string_view name) {
    static constexpr auto list = detail::EnumeratorList<Enum>(std::make_index_sequence<256>());
    auto value = detail::FindEnumerator(list, name);
    return value ? std::optional(static_cast<Enum>(*value)) : std::nullopt;
}

/// False for a number of 0 to 255 that no enumerator has; others can't be told.
template <class Enum>
bool MayBeEnumerator(int value) {
    static constexpr auto list = detail::EnumeratorList<Enum>(std::make_index_sequence<256>());
    return value < 0 || value > 255 || detail::HasEnumerator(list, value);
}

}  // namespace engine
