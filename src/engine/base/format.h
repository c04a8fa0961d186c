#pragma once

#include <array>
#include <concepts>
#include <span>
#include <string>
#include <string_view>

namespace engine {

/// The text of a value, the same under every locale: integers decimal, floats in the shortest form
/// that parses back to the same value. Another type takes part in `Format` by a `ToText` of its own
/// in its namespace.
std::string ToText(float value);
std::string ToText(double value);
inline std::string ToText(std::string_view text) { return std::string(text); }

template <std::integral T>
std::string ToText(T value) {
    if constexpr (std::same_as<T, bool>) {
        return value ? "true" : "false";
    } else if constexpr (std::same_as<T, char>) {
        return std::string(1, value);
    } else {
        return std::to_string(value);
    }
}

namespace detail {

std::string FormatTexts(std::string_view format, std::span<const std::string> texts);

}  // namespace detail

/// Puts the text of each argument where `{0}`, `{1}` ... stand. A brace that names no argument
/// stays as it is written.
template <class... Args>
std::string Format(std::string_view format, const Args&... args) {
    return detail::FormatTexts(format, std::array<std::string, sizeof...(Args)>{ToText(args)...});
}

}  // namespace engine
