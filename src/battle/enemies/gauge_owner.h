#pragma once

#include "engine/math/random.h"
#include "engine/math/vector.h"

namespace game {

class UnitStats;

/// Whose hit points a gauge over the enemies' half shows: a unit, or several that share one.
class GaugeOwner {
public:
    virtual ~GaugeOwner() = default;

    struct Gauge {
        int max = 0;
        int value = 0;
    };
    virtual Gauge GetGauge() const = 0;
    virtual bool IsDead() const = 0;
    virtual int GetLevel() const = 0;
    virtual const engine::Guid& GetGuid() const = 0;

    /// In the world.
    virtual engine::Vector3 GetPosition() const = 0;
    virtual UnitStats& GetStats() = 0;
};

}  // namespace game
