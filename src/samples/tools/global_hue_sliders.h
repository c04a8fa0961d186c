#pragma once

#include "engine/particles/particle_system.h"
#include "engine/widgets/slider.h"

namespace game {

/// Gives two colors to all shaders, `firstHue` and `secondHue`, as two sliders say. The effect that
/// they are for begins anew every so often, and its parts can be switched off.
class GlobalHueSliders : public engine::Behaviour {
public:
    /// Its parts are its children but for the first one.
    engine::Ref<engine::ParticleSystem> effect;
    /// Comes anew where the effect is, each time that it begins. It has to go by itself.
    engine::Ref<engine::GameObject> extraPrefab;
    engine::Ref<engine::Slider> firstSlider;
    engine::Ref<engine::Slider> secondSlider;
    /// Seconds.
    float restartInterval = 0.0f;

    void Restart();
    // For toggles.
    void SetPartOne(bool on) { SetPart(1, on); }
    void SetPartTwo(bool on) { SetPart(2, on); }
    void SetPartThree(bool on) { SetPart(3, on); }

    static void Describe(engine::Type<GlobalHueSliders>& type);

private:
    void Start();
    void Update();
    void SetPart(int child, bool on);
    void AddExtra();

    float restartTimer_ = 0.0f;
};

}  // namespace game
