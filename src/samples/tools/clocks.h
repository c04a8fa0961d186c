#pragma once

#include "engine/text/text.h"

namespace game {

// Small ones that change the pace of the game, or tell it.

/// The wheel makes time run slower, by tenths, and up to its usual pace again. The text beside it
/// says how fast that is.
class SlowMotionControl : public engine::Behaviour {
public:
    static void Describe(engine::Type<SlowMotionControl>& type);

private:
    void Start() { label_ = GetComponent<engine::Text>(); }
    void Update();
    void Disable() { SetPace(1.0f); }
    void SetPace(float pace);

    engine::Ref<engine::Text> label_;
};

/// Has the text beside it say how many frames there were in the last half second, times two.
class FpsCounter : public engine::Behaviour {
public:
    int fps() const { return fps_; }

    static void Describe(engine::Type<FpsCounter>& type);

private:
    void Start();
    void Enable();
    void Update();

    int frameCount_ = 0;
    double nextUpdateTime_ = 0.0;
    int fps_ = 0;
    engine::Ref<engine::Text> label_;
};

/// Phones and tablets save power by few frames a second. This asks for as many as there can be.
class FrameRateSetter : public engine::Behaviour {
public:
    static void Describe(engine::Type<FrameRateSetter>& type);

private:
    void Start();
};

}  // namespace game
