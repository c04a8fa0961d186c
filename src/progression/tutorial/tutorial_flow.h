#pragma once

#include <array>
#include <optional>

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

/// What has a page of help that comes when the player first meets it. Saves know the numbers.
enum class TutorialTopic {
    Lantern = 0,
    DangerousPlaces = 4,
    FriendsInTheWay = 5,
    Defeat = 6,
    HelpfulItems = 7,
    BattleItem = 10,
    Upgrades = 11,
    HiddenWays = 12,
    Loot = 13,
    Formations = 15,
    Hut = 16,
    Workshop = 17,
    SplitWays = 18,
    Keeper = 19,
    Healing = 20,
};

/// The first steps: how far the player is with them, and which pages of help he has seen. At their
/// end, and while no game is there, nothing is left to learn. `TutorialGuide` teaches them.
class TutorialFlow {
public:
    /// The party has come to the hut, whose menus still have to greet the player.
    static constexpr int stepOfFirstMenu = 36;
    static constexpr int lastStep = 37;

    static int GetStep();
    static void SetStep(int step);
    static bool IsFinished() { return GetStep() == lastStep; }
    // What it doesn't allow yet.

    /// Nobody in the party acts but when he is told to.
    static bool IsRestrictedStep();
    static bool IsMoveLocked() { return GetStep() < 4; }
    static bool IsEnemyAiPaused();
    /// Only who winds up can be hurt, and nobody falls.
    static bool IsInterruptTraining() { return GetStep() >= 26 && GetStep() < 30; }

    static bool IsMapLocked() { return GetStep() < 20; }

    /// Its page comes as soon as there is time for it, if the player hasn't seen it yet.
    static void Meet(TutorialTopic topic);
    /// The `HelpTopicRow::topic` of the next page that has to come. It counts as seen from now on.
    static std::optional<int> TakeNextPage();

    /// In the last play mode, under no moon, nobody is taught.
    static void ResetForNewGame(int gameMode);
    static void Skip();

    static void ApplyState(const TutorialSnapshot& snapshot);
    static TutorialSnapshot CaptureState();
};

}  // namespace game
