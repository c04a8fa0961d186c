#include "core/coroutine_host.h"

#include "engine/base/state.h"

namespace game {

using engine::Coroutine;
using engine::RunningCoroutine;

namespace {

struct Host {
    engine::Ref<engine::Behaviour> behaviour;
};

}  // namespace

void CoroutineHost::SetHost(engine::Ref<engine::Behaviour> host) {
    engine::State<Host>().behaviour = host;
}

RunningCoroutine CoroutineHost::Run(Coroutine routine) {
    return engine::State<Host>().behaviour->StartCoroutine(std::move(routine));
}

RunningCoroutine CoroutineHost::RunNextFrame(std::function<void()> action) {
    return Run(NextFrameRoutine(std::move(action)));
}

RunningCoroutine CoroutineHost::RunAfterSeconds(float seconds, std::function<void()> action) {
    return Run(AfterSecondsRoutine(seconds, std::move(action)));
}

Coroutine CoroutineHost::NextFrameRoutine(std::function<void()> action) {
    co_await engine::NextFrame();
    action();
}

Coroutine CoroutineHost::AfterSecondsRoutine(float seconds, std::function<void()> action) {
    co_await engine::WaitForSeconds(seconds);
    action();
}

}  // namespace game
