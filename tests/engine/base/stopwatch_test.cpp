#include "engine/base/stopwatch.h"

#include "engine/app/wall_clock.h"
#include "test_world.h"

namespace engine {
namespace {

/// Takes at least 5 ms in each update.
class Digger : public Behaviour {
public:
    int shovels = 0;

    static void Describe(Type<Digger>& type) { type.OnUpdate(&Digger::Dig); }

private:
    void Dig() {
        const Stopwatch watch;
        while (watch.seconds() < 0.005f) {
            WallClock::Sleep(0.002f);
            ++shovels;
        }
    }
};

TEST(Stopwatch, MeasuresTimeWithinAFrame) {
    TestWorld world;
    auto digger = world.Add<Digger>();
    world.RunFrames(1);
    EXPECT_GE(digger->shovels, 1);
    EXPECT_LE(digger->shovels, 3);
}

}  // namespace
}  // namespace engine
