#include "engine/base/state.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

struct Counter {
    int value = 7;
};

TEST(State, HasItsInitialValueAfterAReset) {
    State<Counter>().value = 8;
    EXPECT_EQ(State<Counter>().value, 8);

    ResetStates();

    EXPECT_EQ(State<Counter>().value, 7);
}

}  // namespace
}  // namespace engine
