#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

/// The number that the whole text writes, of type short, int, int64_t, float or double. White
/// space around it and a sign are allowed, and in floats commas that group the digits. Nothing when
/// it is no number or doesn't fit the type.
template <class Number>
std::optional<Number> ParseNumber(std::string_view text);

/// The search text is taken literally; an empty one is found nowhere.
std::string ReplaceFirst(std::string_view text, std::string_view search, std::string_view with);
std::string ReplaceAll(std::string_view text, std::string_view search, std::string_view with);

/// Lower case in every script. Two lowered texts compare, and are searched, ignoring case.
std::string ToLower(std::string_view text);

/// The same in every run and build. Different texts may share a hash: compare them too.
constexpr uint32_t HashText(std::string_view text) {
    uint32_t hash = 2166136261u;
    for (char c : text) hash = (hash ^ static_cast<unsigned char>(c)) * 16777619u;
    return hash;
}

}  // namespace engine
