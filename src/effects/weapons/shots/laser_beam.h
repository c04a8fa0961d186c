#pragma once

#include "effects/weapons/shots/beam.h"

namespace game {

/// A continuous beam that pushes the body that it hits. Its line can be jagged, like a spark.
class LaserBeam : public Beam {
public:
    /// Whether each new image is chosen from `frames` at random, so that images can repeat.
    bool randomFrame = false;

    /// Whether the line is jagged: every `crackleInterval` seconds, it gets a new random shape,
    /// which it keeps even if the beam's length changes in between.
    bool crackle = false;
    /// Number of points per 10 units of a jagged line.
    int noisePointsPer10 = 0;
    /// Largest random offset of the inner points along x and y, in units and in either direction.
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
