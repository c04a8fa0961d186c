#include "progression/tutorial/tutorial_flow.h"

#include <algorithm>
#include <utility>

#include "data/rows/kinds.h"
#include "engine/base/state.h"

namespace game {

namespace {

struct State {
    State() { done.fill(true); }

    int step = TutorialFlow::lastStep;
    std::array<bool, TutorialSnapshot::topicCount> done;
    std::array<bool, TutorialSnapshot::topicCount> met{};
};

struct Page {
    TutorialTopic topic;
    int helpTopic;
};

/// Who meets several at once reads them in this order.
constexpr Page pages[] = {
    {TutorialTopic::Hut, 18},        {TutorialTopic::Lantern, 5},
    {TutorialTopic::HiddenWays, 7},  {TutorialTopic::HelpfulItems, 10},
    {TutorialTopic::Loot, 3},        {TutorialTopic::BattleItem, 12},
    {TutorialTopic::Formations, 14}, {TutorialTopic::SplitWays, 15},
    {TutorialTopic::Keeper, 16},     {TutorialTopic::Upgrades, 13},
    {TutorialTopic::Healing, 25},    {TutorialTopic::FriendsInTheWay, 8},
    {TutorialTopic::Defeat, 9},      {TutorialTopic::DangerousPlaces, 6},
    {TutorialTopic::Workshop, 19},
};

State& Get() { return engine::State<State>(); }

}  // namespace

int TutorialFlow::GetStep() { return Get().step; }
void TutorialFlow::SetStep(int step) { Get().step = step; }

bool TutorialFlow::IsRestrictedStep() {
    const int step = GetStep();
    return step < 8 || step == 10 || step == 11 || step == 14 || (step >= 20 && step < 26) ||
           (step >= 27 && step < 30);
}

bool TutorialFlow::IsEnemyAiPaused() {
    const int step = GetStep();
    return step < 12 || (step >= 14 && step < 18) || (step >= 20 && step < 24);
}

void TutorialFlow::Meet(TutorialTopic topic) { Get().met.at(static_cast<int>(topic)) = true; }

std::optional<int> TutorialFlow::TakeNextPage() {
    for (auto& page : pages) {
        const auto topic = static_cast<int>(page.topic);
        const bool isMet = std::exchange(Get().met[topic], false);
        if (isMet && !std::exchange(Get().done[topic], true)) return page.helpTopic;
    }
    return {};
}

void TutorialFlow::ResetForNewGame(int gameMode) {
    const bool isTaught = gameMode != PlayMode::UnderNoMoon;
    Get().step = isTaught ? 0 : stepOfFirstMenu;
    Get().done.fill(!isTaught);
    Get().met.fill(false);
}

void TutorialFlow::Skip() { Get() = {}; }

void TutorialFlow::ApplyState(const TutorialSnapshot& snapshot) {
    Get().step = std::clamp(snapshot.step, 0, lastStep);
    Get().done = snapshot.doneFlags;
    Get().met.fill(false);
}

TutorialSnapshot TutorialFlow::CaptureState() { return {Get().step, Get().done}; }

}  // namespace game
