#pragma once

namespace game {

struct TutorialSnapshot;

/// The first steps: how far the player is with them, and which pages of help he has seen. At their
/// end, and while no game is there, nothing is left to learn.
class TutorialFlow {
public:
    static constexpr int lastStep = 37;

    static int GetStep();
    static bool IsFinished() { return GetStep() == lastStep; }
    /// Of a page of help, 0 to 20.
    static bool IsDone(int topic);

    /// Under no moon nobody is taught.
    static void ResetForNewGame();
    static void Skip();

    static void ApplyState(const TutorialSnapshot& snapshot);
    static TutorialSnapshot CaptureState();
};

}  // namespace game
