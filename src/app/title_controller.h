#pragma once

#include "app/intro_typewriter.h"
#include "core/countdown_timer.h"
#include "engine/animation/animation.h"
#include "engine/object/behaviour.h"
#include "screens/menus/credits_roll.h"
#include "screens/menus/info_panel.h"
#include "screens/menus/menu_flame.h"
#include "screens/menus/options_screen.h"
#include "screens/menus/play_mode_panel.h"
#include "screens/menus/save_slot_panel.h"

namespace game {

/// The title: the game's name, and the menu from which the player comes into a game. With its first
/// frame the player's settings and saves are read.
class TitleController : public engine::Behaviour {
public:
    /// With the menu and its windows.
    engine::Ref<engine::Transform> interface;
    /// What a new game begins with. Its object is off.
    engine::Ref<IntroTypewriter> intro;

    static void Describe(engine::Type<TitleController>& type);

private:
    enum class State {
        Starting,
        // The entrance: the picture alone, the name, and what to press.
        Picture,
        Name,
        Pause,
        Appearing,
        PressStart,
        Answering,
        Menu,
        Leaving,
        /// Of how it all began.
        Telling,
    };
    /// In the order of the screen.
    enum Entry { Continue, NewGame, Load, Options, Credits, Licences, Quit, entryCount };

    void Start();
    void Update();
    void OnDestroy();

    void FindParts();
    void BuildMenu();
    void InitWindows();
    void UpdateEntrance();
    void OpenMenu();
    /// Without a saved game there is nothing to continue or to load.
    void RefreshAvailability();
    void ReturnToStart();
    void UpdateMenu();
    void Choose();
    void StartGame(int slot);
    /// The first words of a new game, which come before it.
    bool HasMoreToTell() const;
    /// The screen gets dark, and what comes next follows.
    void FadeOut();
    /// To the hut; a new game begins with the first steps or, without them, with the story.
    void Leave();

    State state_ = State::Starting;
    CountdownTimer timer_;

    engine::Ref<engine::Animation> name_;
    engine::Ref<engine::Animation> pressStart_;
    engine::Ref<engine::GameObject> menu_;
    std::vector<engine::Ref<TextLabel>> labels_;
    HorizontalMenuCursor cursor_;
    MenuFlame flame_;

    ChoiceDialog question_;
    PlayModePanel playModes_;
    SaveSlotPanel files_;
    OptionsScreen options_;
    CreditsRoll credits_;
    InfoPanel licences_;
    /// Of the game that is about to begin.
    int playMode_ = 0;
};

}  // namespace game
