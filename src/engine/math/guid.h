#pragma once

#include <compare>
#include <cstdint>
#include <functional>

namespace engine {

/// A random 128-bit id (UUID version 4). Sorting elements by new ids puts them in random order. The
/// ids depend on the seed of `Random`, but creating one doesn't change the numbers that `Random`
/// returns.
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
