#include "engine/content/types.h"

#include "engine/graphics/volume/picture_effects.h"
#include "engine/graphics/volume/volume.h"

namespace engine {

static const TypeList volumes([] {
    Types::Add<Volume>();
    Types::Add<VolumeProfile>();
    Types::Add<Bloom>();
    Types::Add<DepthOfField>();
    Types::Add<EdgeFlash>();
    Types::Add<LiftGammaGain>();
    Types::Add<ScreenFlash>();
});

}  // namespace engine
