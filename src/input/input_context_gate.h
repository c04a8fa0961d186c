#pragma once

#include <functional>

namespace game {

/// Who reads input: several screens wait for the same keys.
enum class InputContext {
    Title = 0,
    MenuScene = 1,
    /// Menus and windows between stages.
    Windows = 3,
    NameEntry = 4,
    Notice = 5,
    Battle = 6,
    RunMap = 7,
    InfoViewer = 8,
    Inventory = 9,
    Result = 10,
    Options = 11,
    Cutscene = 12,
    Topic = 13,
    /// The key that opens and closes the pause menu, and that menu.
    Pause = 14,
    PauseMenu = 15,
    /// The panel of the menu scene that slides while a key is held.
    SlidePanel = 16,
    /// Whether to quit a game that can't be saved.
    QuitQuestion = 17,
};

/// Tells who of them may read it now. Each asks before he looks at any action:
///
///     if (!InputContextGate::IsContextActive(InputContext::Battle)) return;
class InputContextGate {
public:
    static bool IsContextActive(InputContext context);

    /// Where the player is, as the owners of the screens say. They set their answers when a screen
    /// is made: without an answer a screen isn't there, or closed.
    struct Questions {
        using Question = std::function<bool()>;

        // Over everything else.

        /// In all scenes.
        Question isQuitQuestionOpen;
        Question isOptionsOpen;
        Question isOptionsDialogOpen;
        Question isPauseMenuOpen;
        Question isTopicOpen;

        // Only the scene that runs answers the first question of its group.

        Question isTitleReady;

        Question isMenuSceneReady;
        Question isSlidePanelOpen;

        Question isHubReady;
        Question isNoticeOpen;
        Question isNameEntryOpen;
        Question isHubClosing;

        /// No: its result is shown.
        Question isStageRunning;
        Question isRunMapOpen;
        /// The first steps teach something else before the map.
        Question isRunMapLocked;
        Question isInfoViewerOpen;
        Question isInventoryOpen;
    };
    static Questions& Answers();
    /// Whoever runs a scene calls it at the end: its answers go with it.
    static void ForgetScene();
};

}  // namespace game
