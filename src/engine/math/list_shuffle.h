#pragma once

#include <algorithm>

#include "engine/base/state.h"
#include "engine/math/random.h"

namespace engine {

class ListShuffle {
public:
    /// Shuffles the elements. All calls share a random number generator that is seeded by the
    /// system and independent of `Random`.
    template <class List>
    static void Shuffle(List& list) {
        auto& generator = State<RandomGenerator>();
        for (auto count = static_cast<int>(list.size()); count > 1; --count) {
            std::iter_swap(list.begin() + count - 1, list.begin() + generator.Next(count));
        }
    }
};

}  // namespace engine
