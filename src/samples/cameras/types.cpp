#include "engine/content/types.h"

#include "samples/cameras/character_walker.h"
#include "samples/cameras/clamped_orbit_camera.h"
#include "samples/cameras/cursor_lock_fly_camera.h"
#include "samples/cameras/damped_orbit_camera.h"
#include "samples/cameras/drag_orbit.h"
#include "samples/cameras/first_person.h"
#include "samples/cameras/followers.h"
#include "samples/cameras/free_fly_camera.h"
#include "samples/cameras/inspection_camera.h"
#include "samples/cameras/orbit_camera.h"
#include "samples/cameras/orbit_follow_camera.h"
#include "samples/cameras/particle_showcase_camera.h"
#include "samples/cameras/rigidbody_fly_camera.h"
#include "samples/cameras/smooth_fly_camera.h"
#include "samples/cameras/target_orbit_camera.h"
#include "samples/cameras/zoom_orbit_rig.h"

namespace game {

static const engine::TypeList cameras([] {
    engine::Types::Add<CharacterWalker>();
    engine::Types::Add<ClampedOrbitCamera>();
    engine::Types::Add<CursorLockFlyCamera>();
    engine::Types::Add<DampedOrbitCamera>();
    engine::Types::Add<DpiOrbitCamera>();
    engine::Types::Add<FirstPersonController>();
    engine::Types::Add<FirstPersonWalker>();
    engine::Types::Add<FreeFlyCamera>();
    engine::Types::Add<FreeOrbitCamera>();
    engine::Types::Add<InspectionCamera>();
    engine::Types::Add<KeyAxisMover>();
    engine::Types::Add<MouseLook>();
    engine::Types::Add<OrbitCamera>();
    engine::Types::Add<OrbitFollowCamera>();
    engine::Types::Add<ParticleShowcaseCamera>();
    engine::Types::Add<RigidbodyFlyCamera>();
    engine::Types::Add<RigidbodyPusher>();
    engine::Types::Add<ScreenAnchor>();
    engine::Types::Add<SmoothFlyCamera>();
    engine::Types::Add<SmoothFollow>();
    engine::Types::Add<SmoothLookAt>();
    engine::Types::Add<TargetOrbitCamera>();
    engine::Types::Add<ZoomOrbitRig>();
});

}  // namespace game
