#pragma once

#include "core/singleton.h"
#include "engine/graphics/volume/picture_effects.h"
#include "engine/graphics/volume/volume.h"

namespace game {

class ScreenEffectVolume;

/// Changes screen effects in the profile of one volume. Only changes effects that the profile
/// contains when this component starts.
class VolumeOverrideController : public Singleton<VolumeOverrideController> {
public:
    engine::Ref<engine::Volume> volume;

    /// Sets the strength of the "rush", streaks as in fast motion; 0 turns the streaks off.
    void SetRush(float strength);
    /// Sets how far colors fade to grey, from 0 to 1.
    void SetGreyness(float greyness);
    /// Sets the additional brightness: 0 for none, 1 for twice the original brightness.
    void SetBrightness(float brightness);

    static void Describe(engine::Type<VolumeOverrideController>& type);

private:
    void Start();

    engine::Ref<ScreenEffectVolume> screenEffect_;
    engine::Ref<engine::LiftGammaGain> gain_;
};

}  // namespace game
