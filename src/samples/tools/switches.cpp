#include "samples/tools/switches.h"

#include "engine/app/application.h"
#include "engine/input/input.h"
#include "engine/math/random.h"
#include "engine/object/describe.h"
#include "engine/scene/scene_manager.h"

namespace game {

using engine::Input;
using engine::KeyCode;

void ObjectGroup::SetMembersActive(bool active) const {
    for (const auto& member : members) {
        if (member) member->SetActive(active);
    }
}

void ObjectGroup::Describe(engine::Type<ObjectGroup>& type) {
    type.Field("members", &ObjectGroup::members);
}

void ObjectGroupSwitcher::Start() {
    currentGroup = 0;
    ShowCurrent();
    if (previousButton) {
        previousButton->onClick.AddListener(this, &ObjectGroupSwitcher::ShowPrevious);
    }
    if (nextButton) nextButton->onClick.AddListener(this, &ObjectGroupSwitcher::ShowNext);
}

void ObjectGroupSwitcher::Update() {
    if (Input::GetKeyDown(KeyCode::RightArrow)) ShowNext();
    if (Input::GetKeyDown(KeyCode::LeftArrow)) ShowPrevious();
}

void ObjectGroupSwitcher::ShowNext() { Step(1); }
void ObjectGroupSwitcher::ShowPrevious() { Step(-1); }

void ObjectGroupSwitcher::Step(int step) {
    currentGroup = engine::Mathf::WrapIndex(currentGroup + step, static_cast<int>(groups.size()));
    ShowCurrent();
}

void ObjectGroupSwitcher::ShowCurrent() {
    for (const ObjectGroup& group : groups) group.SetMembersActive(false);
    if (!groups.empty()) groups[currentGroup].SetMembersActive(true);
}

void ObjectGroupSwitcher::Describe(engine::Type<ObjectGroupSwitcher>& type) {
    type.Base<Behaviour>();
    type.Field("groups", &ObjectGroupSwitcher::groups);
    type.Field("previousButton", &ObjectGroupSwitcher::previousButton);
    type.Field("nextButton", &ObjectGroupSwitcher::nextButton);
    type.OnStart(&ObjectGroupSwitcher::Start);
    type.OnUpdate(&ObjectGroupSwitcher::Update);
}

void DeactivateOnStart::Describe(engine::Type<DeactivateOnStart>& type) {
    type.Base<Behaviour>();
    type.OnStart(&DeactivateOnStart::Start);
}

void SceneLoadOnKey::Update() {
    if (Input::GetKeyDown(KeyCode::L)) engine::SceneManager::LoadScene(scene);
}

void SceneLoadOnKey::Describe(engine::Type<SceneLoadOnKey>& type) {
    type.Base<Behaviour>();
    type.Field("scene", &SceneLoadOnKey::scene);
    type.OnUpdate(&SceneLoadOnKey::Update);
}

void QuitOnKey::Update() {
    if (Input::GetKey("Escape")) engine::Application::Quit();
}

void QuitOnKey::Describe(engine::Type<QuitOnKey>& type) {
    type.Base<Behaviour>();
    type.OnUpdate(&QuitOnKey::Update);
}

void RandomAudioLoop::PlayRandom() {
    if (!source || clips.empty()) return;
    source->clip = clips[engine::Random::Range(0, static_cast<int>(clips.size()))];
    source->Play();
    PlayLater();
}

void RandomAudioLoop::Describe(engine::Type<RandomAudioLoop>& type) {
    type.Base<Behaviour>();
    type.Field("source", &RandomAudioLoop::source);
    type.Field("clips", &RandomAudioLoop::clips);
    type.Field("interval", &RandomAudioLoop::interval);
    type.Method("PlayRandom", &RandomAudioLoop::PlayRandom);
    type.OnStart(&RandomAudioLoop::Start);
}

void StepSequence::Update() {
    switch (step) {
        case SequenceStep::Entered: step = SequenceStep::Prepared; break;
        case SequenceStep::Prepared: step = SequenceStep::Shown; break;
        case SequenceStep::Shown: step = SequenceStep::Waiting; break;
        case SequenceStep::Waiting:
            if (Input::GetKeyDown(KeyCode::Space)) step = SequenceStep::Over;
            break;
        case SequenceStep::Over:
        case SequenceStep::Skipped: break;
    }
}

void StepSequence::Describe(engine::Type<StepSequence>& type) {
    type.Base<Behaviour>();
    type.Field("step", &StepSequence::step);
    type.OnUpdate(&StepSequence::Update);
}

}  // namespace game
