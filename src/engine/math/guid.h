#pragma once

#include <compare>
#include <cstdint>
#include <functional>

namespace engine {

/// A random 128-bit id (of version 4). Ordering things by fresh ids shuffles them.
/// Ids follow from the seed of `Random`, which makes them, but don't draw from its numbers.
struct Guid {
    uint64_t high = 0;
    uint64_t low = 0;

    static Guid NewGuid();

    constexpr bool IsEmpty() const { return high == 0 && low == 0; }

    constexpr auto operator<=>(const Guid&) const = default;
};

}  // namespace engine

template <>
struct std::hash<engine::Guid> {
    size_t operator()(const engine::Guid& id) const noexcept { return id.high ^ id.low; }
};
