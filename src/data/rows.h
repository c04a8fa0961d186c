#pragma once

#include <array>
#include <cstddef>
#include <cstdint>
#include <string>
#include <string_view>

namespace game {

namespace detail {

/// Of a list like "a, b, c".
consteval size_t CountNames(std::string_view names) {
    size_t count = 1;
    for (char c : names) count += c == ',';
    return count;
}

}  // namespace detail

// One class for each kind of row, as `rows.inc` describes them. A table of content is never written
// at run time: whoever keeps a row keeps a `const Row*`.
#define ROW(Name) struct Name
#define COLUMN(type, name) \
    type name {}
#define COLUMNS(type, count, name) \
    std::array<type, count> name {}
#define NAMED_COLUMNS(type, name, ...) \
    std::array<type, detail::CountNames(#__VA_ARGS__)> name {}
#define KEY(Row, name) int name = 0
#define KEYS(Row, count, name) \
    std::array<int, count> name {}
#include "data/rows.inc"

}  // namespace game
