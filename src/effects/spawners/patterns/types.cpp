#include "engine/content/types.h"

#include "effects/spawners/patterns/burst_spawners.h"
#include "effects/spawners/patterns/falling_strikes.h"
#include "effects/spawners/patterns/pattern_spawners.h"

namespace game {

static const engine::TypeList patterns([] {
    engine::Types::Add<AxisStepSpawner>();
    engine::Types::Add<CircleStepSpawner>();
    engine::Types::Add<DelayedBurstSpawner>();
    engine::Types::Add<DelayedOneShotSpawner>();
    engine::Types::Add<DiveMissile>();
    engine::Types::Add<ForwardLineSpawner>();
    engine::Types::Add<LineSpawner>();
    engine::Types::Add<MeteorFall>();
    engine::Types::Add<MissileBarrage>();
    engine::Types::Add<MultiScatterSpawner>();
    engine::Types::Add<PeriodicScatterSpawner>();
    engine::Types::Add<RandomPointSpawner>();
    engine::Types::Add<RandomRotationSpawner>();
    engine::Types::Add<RingBurstSpawner>();
    engine::Types::Add<RingSpawner>();
    engine::Types::Add<ScatterBurstSpawner>();
    engine::Types::Add<ScatterSpawner>();
    engine::Types::Add<SkyRainSpawner>();
    engine::Types::Add<TimedRingSpawner>();
});

}  // namespace game
