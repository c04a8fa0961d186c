#pragma once

#include "engine/math/guid.h"
#include "engine/math/vector.h"

namespace game {

class UnitStats;

/// Whose hit points a gauge over the enemies' half shows: a unit, or a group of them beside those
/// of its members.
class GaugeOwner {
public:
    virtual ~GaugeOwner() = default;

    struct Gauge {
        int max = 0;
        int value = 0;
    };
    virtual Gauge GetGauge() const = 0;
    virtual bool IsDead() const = 0;
    virtual const engine::Guid& GetGuid() const = 0;
    virtual int GetNameTextId() const = 0;
    virtual int GetLevel() const = 0;
    virtual UnitStats& GetStats() = 0;

    /// In unit cells, also on its way between two.
    virtual engine::Vector2 GetLaneCell() const = 0;
    virtual engine::Vector2Int GetSize() const = 0;
    /// How high its figure is.
    virtual float GetHeight() const { return 0.0f; }
    /// Unless it is zero, the gauge hangs there, and not over the lane.
    virtual engine::Vector3 GetMarkerOffset() const { return {}; }
    /// A group, or a unit that stands out.
    virtual bool IsLarge() const = 0;
    /// Several, under the name of the first.
    virtual bool IsGroup() const { return false; }
    virtual bool IsInGroup() const { return false; }
    /// A boss.
    virtual bool HasPhases() const { return false; }
};

}  // namespace game
