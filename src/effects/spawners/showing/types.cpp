#include "engine/content/types.h"

#include "effects/spawners/showing/frame_time_label.h"
#include "effects/spawners/showing/gradient_color_driver.h"
#include "effects/spawners/showing/prefab_cyclers.h"
#include "effects/spawners/showing/toggle_benchmark.h"

namespace game {

static const engine::TypeList showing([] {
    engine::Types::Add<FrameTimeLabel>();
    engine::Types::Add<GradientColorDriver>();
    engine::Types::Add<LabelledPrefabCycler>();
    engine::Types::Add<PrefabCycler>();
    engine::Types::Add<ToggleBenchmark>();
});

}  // namespace game
