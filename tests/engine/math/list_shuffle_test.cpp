#include "engine/math/list_shuffle.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <vector>

namespace engine {
namespace {

TEST(ListShuffle, KeepsTheElementsAndChangesTheirOrder) {
    std::vector<bool> flags{true, true, true, false, false, false};
    std::vector<int> numbers(100);
    for (int i = 0; i < 100; ++i) numbers[static_cast<size_t>(i)] = i;
    const auto sorted = numbers;
    ListShuffle::Shuffle(flags);
    ListShuffle::Shuffle(numbers);
    EXPECT_EQ(std::count(flags.begin(), flags.end(), true), 3);
    EXPECT_NE(numbers, sorted);
    EXPECT_TRUE(std::is_permutation(numbers.begin(), numbers.end(), sorted.begin()));
}

TEST(ListShuffle, TakesOneRandomNumberForEachElementButOne) {
    auto& shared = State<RandomGenerator>();
    shared = RandomGenerator(7);
    RandomGenerator expected(7);
    std::vector<int> none, one{1}, four{1, 2, 3, 4};
    ListShuffle::Shuffle(none);
    ListShuffle::Shuffle(one);
    ListShuffle::Shuffle(four);
    for (int count = 4; count > 1; --count) expected.Next(count);
    EXPECT_EQ(shared.NextBits(), expected.NextBits());
}

}  // namespace
}  // namespace engine
