#include "progression/tutorial/tutorial_flow.h"

#include <algorithm>

#include "engine/base/state.h"

namespace game {

namespace {

struct State {
    State() { done.fill(true); }

    int step = TutorialFlow::lastStep;
    std::array<bool, TutorialSnapshot::topicCount> done;
};

State& Get() { return engine::State<State>(); }

}  // namespace

int TutorialFlow::GetStep() { return Get().step; }

bool TutorialFlow::IsRestrictedStep() {
    const int step = GetStep();
    return step < 8 || step == 10 || step == 11 || step == 14 || (step >= 20 && step < 26) ||
           (step >= 27 && step < 30);
}

bool TutorialFlow::IsEnemyAiPaused() {
    const int step = GetStep();
    return step < 12 || (step >= 14 && step < 18) || (step >= 20 && step < 24);
}

bool TutorialFlow::IsDone(int topic) { return Get().done.at(topic); }

void TutorialFlow::ResetForNewGame(int gameMode) {
    constexpr int underNoMoon = 2;
    const bool isTaught = gameMode != underNoMoon;
    Get().step = isTaught ? 0 : stepOfFirstMenu;
    Get().done.fill(!isTaught);
}

void TutorialFlow::Skip() { Get() = {}; }

void TutorialFlow::ApplyState(const TutorialSnapshot& snapshot) {
    Get().step = std::clamp(snapshot.step, 0, lastStep);
    Get().done = snapshot.doneFlags;
}

TutorialSnapshot TutorialFlow::CaptureState() { return {Get().step, Get().done}; }

}  // namespace game
