#include <gtest/gtest.h>

#include "engine/scene/frame.h"

namespace {

/// Ends what the last test left behind, so that each begins in a fresh world.
class FreshWorld : public testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override { engine::Frame::Shutdown(); }
};

}  // namespace

int main(int argc, char** argv) {
    testing::InitGoogleTest(&argc, argv);
    testing::UnitTest::GetInstance()->listeners().Append(new FreshWorld);
    return RUN_ALL_TESTS();
}
