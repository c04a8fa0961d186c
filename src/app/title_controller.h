#pragma once

#include "core/countdown_timer.h"
#include "engine/object/behaviour.h"

namespace game {

/// Controls the scene `title`: shows the picture alone, then the game's name, then "Press any
/// button". A press loads the scene `menu`, in which the picture stays.
class TitleController : public engine::Behaviour {
public:
    /// Loads the menu at once, even if the title is still appearing. Buttons in the scene can call
    /// this function by name.
    void LoadMenuScene();

    static void Describe(engine::Type<TitleController>& type);

private:
    enum class State { Picture, Name, Pause, Appearing, PressStart, Leaving };

    void Awake();
    void Start();
    void Update();
    void OnDestroy();

    State state_ = State::Picture;
    CountdownTimer timer_;
};

}  // namespace game
