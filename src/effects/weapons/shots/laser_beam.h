#pragma once

#include "effects/weapons/shots/beam.h"

namespace game {

/// A beam that lasts, nudges what it hits, and may crackle.
class LaserBeam : public Beam {
public:
    /// Its frames come in any order.
    bool randomFrame = false;

    /// Breaks the line into so many points for 10 units of its length, each at most so far from its
    /// place, and anew after so many seconds. In between its shape stays, however long it is.
    bool crackle = false;
    int noisePointsPer10 = 0;
    float crackleAmplitude = 0.0f;
    float crackleInterval = 0.0f;

    static void Describe(engine::Type<LaserBeam>& type);

private:
    void OnSpawned() override;
    void OnDespawned() override;
    void Update();
    void ShowLength() override;
    void NextFrame() override;
    void RandomizePoints();
    float RandomNoise() const;

    int crackleTimerId_ = 0;
};

}  // namespace game
