#pragma once

#include "engine/object/behaviour.h"

namespace engine {

/// Shows one thing of a timeline. It stands beside the player, on the same object; every component
/// derived from this is a further kind of track.
class TimelineTrack : public Component {
public:
    /// Shows what belongs to this time, whatever was shown before.
    virtual void Show(float time) = 0;

    static void Describe(Type<TimelineTrack>&) {}
};

/// Plays the tracks beside it: from time 0 at each activation of its object, to the end, which it
/// holds until the object is switched off.
class TimelinePlayer : public Behaviour {
public:
    /// In seconds.
    float duration = 0.0f;

    float time() const { return time_; }
    /// Playing goes on from there.
    void SetTime(float time);
    /// Shows the present time now, also while nothing plays.
    void Evaluate();

    void Pause();
    void Resume();
    /// Until the next activation. What was shown stays.
    void Stop();

    /// The turn of all that play.
    static void AdvanceAll();

    static void Describe(Type<TimelinePlayer>& type);

private:
    enum class Mode { Stopped, Playing, Paused };

    void SetMode(Mode mode);
    void Activate();
    void Advance();

    float time_ = 0.0f;
    Mode mode_ = Mode::Stopped;
    /// The next picture shows `time_`, however long the frame was.
    bool isNew_ = false;
};

}  // namespace engine
