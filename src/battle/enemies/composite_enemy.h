#pragma once

#include <vector>

#include "battle/enemies/gauge_owner.h"
#include "progression/stats/unit_stats.h"

namespace game {

class UnitBase;

/// A group of enemies with one gauge for the sum of their hit points. When the sum is low, the
/// group's leaders (units with `IsSpecial`) become enraged. Each member still has its own hit
/// points.
class CompositeEnemy : public GaugeOwner {
public:
    CompositeEnemy(std::vector<engine::Ref<UnitBase>> members, int displayValue);

    /// Call once a frame, after the units were updated.
    void Update();

    /// The `compositeValue` of the encounter's table row. This value has no effect.
    const int DisplayValue;

    Gauge GetGauge() const override;
    bool IsDead() const override { return GetGauge().value < 1; }
    const engine::Guid& GetGuid() const override { return id_; }
    int GetNameTextId() const override { return nameTextId_; }
    int GetLevel() const override { return level_; }
    UnitStats& GetStats() override { return stats_; }
    engine::Vector2 GetLaneCell() const override { return {}; }
    engine::Vector2Int GetSize() const override { return {1, 1}; }
    bool IsLarge() const override { return true; }
    bool IsGroup() const override { return true; }

private:
    std::vector<engine::Ref<UnitBase>> members_;
    engine::Guid id_ = engine::Guid::NewGuid();
    UnitStats stats_;
    /// The name of the first member, which the gauge shows.
    int nameTextId_ = 0;
    /// The highest level of a member.
    int level_ = 1;
    /// Sum of the members' maximum hit points, including those of dead members.
    int maxHp_ = 0;
    bool isEnraged_ = false;
    /// Whether the gauge is visible. It is removed when all members are dead.
    bool isShown_ = true;
};

}  // namespace game
