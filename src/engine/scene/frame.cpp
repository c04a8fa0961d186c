#include "engine/scene/frame.h"

#include "engine/animation/animation.h"
#include "engine/animation/animator.h"
#include "engine/animation/timeline_player.h"
#include "engine/app/screen.h"
#include "engine/audio/audio_source.h"
#include "engine/base/state.h"
#include "engine/base/time.h"
#include "engine/canvas/canvas.h"
#include "engine/graphics/picture/draw_frame.h"
#include "engine/input/devices.h"
#include "engine/object/life_cycle.h"
#include "engine/object/scheduler.h"
#include "engine/object/world.h"
#include "engine/particles/particle_system.h"
#include "engine/physics/physics.h"
#include "engine/scene/scene_manager.h"
#include "engine/text/rich_text_base.h"

namespace engine {

namespace {

struct FixedSteps {
    /// Seconds of scaled time that physics still has to simulate.
    float rest = 0.0f;
};

/// Runs as many physics steps of fixed duration as fit into the scaled time since the last one.
void RunPhysics() {
    // After a long frame, simulate at most this many seconds, and let physics fall behind.
    // Otherwise, the many steps would make the next frame long too.
    constexpr float longest = 0.33f;
    float& rest = State<FixedSteps>().rest;
    rest += std::min(Time::deltaTime(), longest);
    Physics::BeginFrame();
    while (rest >= Time::fixedDeltaTime()) {
        rest -= Time::fixedDeltaTime();
        LifeCycle::RunFixedUpdates();
        // Call `Start` of components that a `FixedUpdate` has enabled: this must happen before
        // `Physics::Step` calls their callbacks for contacts.
        LifeCycle::RunStarts();
        Physics::Step();
    }
}

}  // namespace

void Frame::Run(float seconds) {
    SceneManager::FinishLoads();
    Time::Advance(seconds);
    Devices::BeginFrame();
    Screen::BeginFrame();
    Canvas::FitAll();
    AudioSource::BeginFrame();

    LifeCycle::RunStarts();
    RunPhysics();
    LifeCycle::RunUpdates();
    State<Scheduler>().Run();
    Animation::AdvanceAll();
    Animator::AdvanceAll();
    TimelinePlayer::AdvanceAll();
    LifeCycle::RunLateUpdates();
    RichTextBase::UpdateAll();
    ParticleSystem::AdvanceAll();
    AudioSource::EndFrame();
    DrawFrame();

    State<Scheduler>().RunEndOfFrame();
    LifeCycle::RunDestroys();
    SceneManager::EndFrame();
    LifeCycle::RunDestroys();
}

void Frame::DestroyWorld() {
    auto& world = State<World>();
    // Repeat, because `OnDestroy` may create new objects in scenes that are already empty.
    while (!world.Roots().empty()) {
        for (size_t i = world.scenes.size(); i-- > 0;) LifeCycle::DestroyAll(*world.scenes[i]);
        LifeCycle::DestroyAll(world.kept);
    }
    LifeCycle::RunDestroys();
}

void Frame::Shutdown() {
    DestroyWorld();
    ResetStates();
}

}  // namespace engine
