#pragma once

#include <string>

#include "core/countdown_timer.h"
#include "engine/object/behaviour.h"

namespace game {

class TextLabel;

/// The first words of a new game. They type themselves on the dark as soon as their object is
/// switched on. A press shows them all, the next one goes on.
class IntroTypewriter : public engine::Behaviour {
public:
    /// The player has gone on.
    bool IsRead() const { return state_ == State::Read; }

    static void Describe(engine::Type<IntroTypewriter>& type);

private:
    enum class State { Delay, Typing, Complete, Read };

    void Start();
    void Update();
    void Complete();
    /// The others keep their room.
    void ShowLetters(int count);

    State state_ = State::Delay;
    CountdownTimer timer_;
    std::string text_;
    engine::Ref<TextLabel> words_;
    engine::Ref<TextLabel> hints_;
};

}  // namespace game
