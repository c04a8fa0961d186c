#pragma once

#include "app/intro_typewriter.h"
#include "app/menu_ui_manager.h"
#include "core/countdown_timer.h"

namespace game {

/// Drives the menu's scene, and leads from there into the game: to the hut, or by the first words
/// to where a new game begins.
class MenuSceneDirector : public engine::Behaviour {
public:
    engine::Ref<MenuUiManager> menu;
    /// What a new game begins with. Its object is off.
    engine::Ref<IntroTypewriter> intro;

    // At once, and with the game that was played last. Buttons of the scene may call these, too.

    /// To the hut.
    void LoadNextScene();
    /// To the first steps.
    void LoadGameplayScene();
    /// To the opening of the story, and then to the hut.
    void StartOpeningScript();

    static void Describe(engine::Type<MenuSceneDirector>& type);

private:
    /// The last four are dark, or about to be.
    enum class State { Idle, Telling, ToIntro, ToHut, ToGameplay, ToOpeningScript };

    void Awake();
    void Start();
    void Update();
    void OnDestroy();

    // The screen gets dark, and what comes next follows.

    void FadeOutAndLoad() { FadeOut(State::ToHut); }
    /// To the first steps.
    void FadeToGameplay() { FadeOut(State::ToGameplay); }
    void FadeToOpeningScript() { FadeOut(State::ToOpeningScript); }
    void FadeOut(State next);
    /// Once it is dark.
    void GoOn();

    State state_ = State::Idle;
    CountdownTimer timer_;
};

}  // namespace game
