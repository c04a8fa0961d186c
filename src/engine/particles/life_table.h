#pragma once

#include <array>

namespace engine {

/// Precalculated values of a curve or gradient over a particle's life, for many fast lookups.
template <class Value>
class LifeTable {
public:
    template <class Curve>
    explicit LifeTable(const Curve& curve) {
        for (int i = 0; i <= steps; ++i) {
            values_[static_cast<size_t>(i)] = curve.Evaluate(static_cast<float>(i) / steps);
        }
    }

    /// Returns the value at an age from 0 (birth) to less than 1 (end).
    Value At(float age) const {
        const float place = age * steps;
        const auto before = static_cast<size_t>(static_cast<int>(place));
        const Value& from = values_[before];
        return from + (values_[before + 1] - from) * (place - static_cast<float>(before));
    }

private:
    static constexpr int steps = 64;

    std::array<Value, steps + 1> values_;
};

}  // namespace engine
