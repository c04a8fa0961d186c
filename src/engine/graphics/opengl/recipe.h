#pragma once

#include <cstddef>
#include <functional>
#include <span>
#include <string_view>
#include <vector>

namespace engine::opengl {

/// All that a picture is drawn from, byte by byte: while that stays the same, so does the picture.
class Recipe {
public:
    /// The values have no gaps between their parts, as these hold whatever lay there before.
    template <class T>
    void Add(std::span<const T> values) {
        static_assert(std::is_trivially_copyable_v<T>);
        const auto bytes = std::as_bytes(values);
        bytes_.insert(bytes_.end(), bytes.begin(), bytes.end());
    }
    template <class T>
    void Add(const T& value) {
        Add(std::span(&value, 1));
    }

    bool operator==(const Recipe&) const = default;
    /// Stands for all of it.
    uint64_t hash() const {
        const std::string_view text(reinterpret_cast<const char*>(bytes_.data()), bytes_.size());
        return std::hash<std::string_view>()(text);
    }

private:
    std::vector<std::byte> bytes_;
};

}  // namespace engine::opengl
