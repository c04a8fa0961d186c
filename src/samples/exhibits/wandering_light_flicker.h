#pragma once

#include "engine/graphics/light.h"

namespace game {

/// Has the light beside it flicker as a flame does, wander a little, and pulse between two colors.
class WanderingLightFlicker : public engine::Behaviour {
public:
    /// Of all waves. A pulse of the color takes so many seconds, there or back.
    float speed = 1.0f;

    bool flickerIntensity = true;
    /// By how much the light is stronger at random, and how far a wave carries it up and down.
    float intensityNoise = 0.1f;
    float intensityWave = 0.2f;

    bool wander = false;
    float wanderAmplitude = 0.01f;
    float wanderNoise = 0.1f;
    /// How far its range goes up and down meanwhile.
    float rangeWave = 0.1f;

    bool pulseColour = false;
    engine::Color pulseTarget = engine::Color::white;

    static void Describe(engine::Type<WanderingLightFlicker>& type);

private:
    void Start();
    void Update();
    void Wander();

    engine::Ref<engine::Light> light_;
    float baseIntensity_ = 0.0f;
    engine::Vector3 basePosition_;
    float baseRange_ = 0.0f;
    engine::Color baseColour_;
    float time_ = 0.0f;
};

}  // namespace game
