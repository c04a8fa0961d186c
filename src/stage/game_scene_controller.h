#pragma once

#include "core/countdown_timer.h"
#include "core/state_machine.h"
#include "engine/object/behaviour.h"
#include "stage/result_sequence.h"

namespace game {

enum class StageState {
    /// The screen is black.
    Boot,
    WaitScenes,
    Running,
    /// The player reads how it ended.
    Result,
    LeaveFade,
};

/// Drives a stage, from the black screen to the next scene.
class GameSceneController : public engine::Behaviour {
public:
    /// Where the player reads how it ended.
    engine::Ref<engine::Transform> results;

    static void Describe(engine::Type<GameSceneController>& type);

private:
    void Start();
    void Update();
    void OnDestroy();

    void StepBoot(bool isFirst);
    void StepWaitScenes();
    void StepRunning(bool isFirst);
    void StepResult(bool isFirst);
    void StepLeaveFade(bool isFirst);

    /// The stage has ended: its results follow, or another scene.
    void FollowEnd();
    /// Whoever comes home has learned them, and whoever falls begins them again.
    void EndFirstSteps();
    /// How often a stage ended in which way decides what the player can do next.
    void CountEnd();
    /// What the party brings home is its own from now on, and safe.
    void Settle();
    /// Whoever has won or lost, and closes the window before he has seen it, has it all the same.
    void SettleAtOnce();
    /// The player closes the window.
    void Close(bool& isKept);
    /// To the scene that comes next, or what is told before it.
    void Leave();

    StateMachine<StageState> stageMachine_{StageState::Boot};
    CountdownTimer stateTimer_;
    ResultSequence resultSequence_;
    bool isSettled_ = false;
};

}  // namespace game
