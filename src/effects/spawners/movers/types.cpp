#include "engine/content/types.h"

#include "effects/spawners/movers/followers.h"
#include "effects/spawners/movers/light_flicker.h"
#include "effects/spawners/movers/material_animators.h"
#include "effects/spawners/movers/paths.h"
#include "effects/spawners/movers/sprite_sheet_animator.h"
#include "effects/spawners/movers/transform_animators.h"

namespace game {

static const engine::TypeList movers([] {
    engine::Types::Add<CircleMover>();
    engine::Types::Add<ConstantMover>();
    engine::Types::Add<DebrisStreamer>();
    engine::Types::Add<DriftMover>();
    engine::Types::Add<EulerSpinner>();
    engine::Types::Add<ExpiringFollower>();
    engine::Types::Add<GrowShrinkAnimator>();
    engine::Types::Add<HomingMover>();
    engine::Types::Add<LerpFollower>();
    engine::Types::Add<LightFlicker>();
    engine::Types::Add<LookAtTarget>();
    engine::Types::Add<MaterialFader>();
    engine::Types::Add<MaterialRamp>();
    engine::Types::Add<ParticleStopper>();
    engine::Types::Add<RiseAndSink>();
    engine::Types::Add<RotationLerp>();
    engine::Types::Add<ScaleAnimator>();
    engine::Types::Add<SpriteSheetAnimator>();
    engine::Types::Add<TaggedHomingMover>();
    engine::Types::Add<TwoStageMover>();
    engine::Types::Add<UpSpinner>();
});

}  // namespace game
