#pragma once

#include "app/press_start_panel.h"
#include "core/singleton.h"

namespace game {

/// What the scenes `title` and `menu` share: the picture, the music, the game's name and "Press any
/// button". These are in the scene `title_picture`, which stays loaded when `menu` replaces
/// `title`.
class TitlePicture : public Singleton<TitlePicture> {
public:
    /// Loads the scene `title_picture` unless it is already loaded. If an `Awake` function calls
    /// this, the scene is loaded before any `Start` function runs, so every `Start` function can
    /// use `Instance`.
    static void EnsureLoaded();

    /// The game's name, with the animation that lets it appear. Its game object is inactive at
    /// first.
    engine::Ref<engine::Animation> gameName;
    /// The text "Press any button", hidden at first.
    PressStartPanel pressStart;

    static void Describe(engine::Type<TitlePicture>& type);

private:
    void Initialize() override;
    void Start();
};

}  // namespace game
