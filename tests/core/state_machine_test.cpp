#include "core/state_machine.h"

#include <gtest/gtest.h>

namespace game {
namespace {

enum class Door { Closed, Open };

TEST(StateMachine, ChangeStateClearsTheEnteredFlagEvenForTheSameState) {
    StateMachine<Door> door(Door::Closed);
    EXPECT_EQ(door.Previous(), Door::Closed);
    int changes = 0;
    door.SetChangeCallback([&](Door next) {
        ++changes;
        EXPECT_EQ(door.Current(), next);
    });

    door.Entered = true;
    door.NextStep();
    door.StepTime = 3.0f;
    door.ChangeState(Door::Open);
    EXPECT_FALSE(door.Entered);
    EXPECT_EQ(door.Step(), 0);
    EXPECT_EQ(door.StepTime, 0.0f);
    EXPECT_EQ(door.Previous(), Door::Closed);

    door.Entered = true;
    door.ChangeState(Door::Open);
    EXPECT_FALSE(door.Entered);
    EXPECT_EQ(door.Previous(), Door::Open);
    EXPECT_EQ(changes, 2);
}

}  // namespace
}  // namespace game
