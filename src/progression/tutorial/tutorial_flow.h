#pragma once

#include <array>

namespace game {

/// In a save.
struct TutorialSnapshot {
    static constexpr int topicCount = 21;

    int step = 0;
    std::array<bool, topicCount> doneFlags{};

    static void Describe(auto& record) {
        record.Field("step", &TutorialSnapshot::step);
        record.Field("doneFlags", &TutorialSnapshot::doneFlags);
    }
};

/// The first steps: how far the player is with them, and which pages of help he has seen. At their
/// end, and while no game is there, nothing is left to learn.
class TutorialFlow {
public:
    /// The party has come to the hut, whose menus still have to greet the player.
    static constexpr int stepOfFirstMenu = 36;
    static constexpr int lastStep = 37;

    static int GetStep();
    static bool IsFinished() { return GetStep() == lastStep; }
    // What it doesn't allow yet.

    /// Nobody in the party acts but when he is told to.
    static bool IsRestrictedStep();
    static bool IsMoveLocked() { return GetStep() < 4; }
    static bool IsEnemyAiPaused();
    /// Only who winds up can be hurt, and nobody falls.
    static bool IsInterruptTraining() { return GetStep() >= 26 && GetStep() < 30; }

    /// Of a page of help, 0 to 20.
    static bool IsDone(int topic);

    /// In the last play mode, under no moon, nobody is taught.
    static void ResetForNewGame(int gameMode);
    static void Skip();

    static void ApplyState(const TutorialSnapshot& snapshot);
    static TutorialSnapshot CaptureState();
};

}  // namespace game
