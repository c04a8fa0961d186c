#pragma once

#include "core/countdown_timer.h"
#include "engine/object/behaviour.h"

namespace game {

/// Drives the title: the picture alone, then the game's name, then what to press. Whoever does
/// comes to the menu, which takes the title's place over the same picture.
class TitleController : public engine::Behaviour {
public:
    /// At once, whatever there is still to see. A button of the scene may call it, too.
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
