#pragma once

#include <utility>

#include "engine/base/state.h"
#include "engine/math/random.h"

namespace game {

class ListShuffle {
public:
    /// Puts the elements into a random order. All shuffles draw from one generator of their own.
    template <class List>
    static void Shuffle(List& list) {
        auto& generator = engine::State<engine::RandomGenerator>();
        for (auto count = static_cast<int>(list.size()); count > 1; --count) {
            const int other = generator.Next(count);
            const typename List::value_type last = list[static_cast<size_t>(count - 1)];
            list[static_cast<size_t>(count - 1)] = list[static_cast<size_t>(other)];
            list[static_cast<size_t>(other)] = last;
        }
    }
};

}  // namespace game
