#pragma once

#include <vector>

#include "battle/enemies/gauge_owner.h"
#include "progression/stats/unit_stats.h"

namespace game {

class UnitBase;

/// Enemies who share one gauge, and rage together. Each keeps its own hit points, and falls alone.
class CompositeEnemy : public GaugeOwner {
public:
    CompositeEnemy(std::vector<engine::Ref<UnitBase>> members, int displayValue);

    void Update();

    /// As the row of its encounter has it.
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
    /// That of its first member.
    int nameTextId_ = 0;
    int level_ = 1;
    /// Of all, also of those who are gone.
    int maxHp_ = 0;
    bool isEnraged_ = false;
    bool isShown_ = true;
};

}  // namespace game
