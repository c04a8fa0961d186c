#include "engine/content/types.h"

#include "rendering/clouds/light_volume.h"
#include "rendering/clouds/second_camera_effect.h"

namespace game {

static const engine::TypeList clouds([] {
    engine::Types::Add<LightVolume>();
    engine::Types::Add<SecondCameraEffect>();
    engine::Types::Add<SecondCameraEffectVariant>();
});

}  // namespace game
