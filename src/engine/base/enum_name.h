#pragma once

#include <array>
#include <cstddef>
#include <optional>
#include <string_view>
#include <utility>

namespace engine {

namespace detail {

/// "Space" for `Key::Space`, nothing where no enumerator has the value.
template <auto value>
constexpr auto EnumeratorName() {
    // g++ ends the signature with "value = engine::Key::Space]", or with "value = (engine::Key)7]".
    std::string_view signature = __PRETTY_FUNCTION__;
    signature.remove_suffix(1);
    auto last = signature.find_last_of(":)");
    return signature[last] == ':' ? signature.substr(last + 1) : std::string_view();
}

template <class Enum, std::size_t... values>
constexpr auto EnumeratorNames(std::index_sequence<values...>) {
    return std::array{EnumeratorName<static_cast<Enum>(values)>()...};
}

}  // namespace detail

/// The enumerator that the code calls `name`; `Enum` is an `enum class` of one unsigned byte.
template <class Enum>
std::optional<Enum> EnumFromName(std::string_view name) {
    static constexpr auto names = detail::EnumeratorNames<Enum>(std::make_index_sequence<256>());
    for (std::size_t i = 0; i < names.size(); ++i)
        if (!name.empty() && names[i] == name) return static_cast<Enum>(i);
    return std::nullopt;
}

}  // namespace engine
