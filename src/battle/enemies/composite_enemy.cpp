#include "battle/enemies/composite_enemy.h"

#include <algorithm>

#include "battle/battle.h"
#include "battle/enemies/unit_base.h"
#include "config/balance_config.h"
#include "data/rows/battle.h"

namespace game {

CompositeEnemy::CompositeEnemy(std::vector<engine::Ref<UnitBase>> members, int displayValue)
    : DisplayValue(displayValue), members_(std::move(members)) {
    if (!members_.empty()) nameTextId_ = members_[0]->GetNameTextId();
    for (auto& member : members_) {
        level_ = std::max(level_, member->GetLevel());
        maxHp_ += member->GetMaxHp();
    }
    Battle::Current()->Picture().AddGauge(*this);
}

GaugeOwner::Gauge CompositeEnemy::GetGauge() const {
    int hp = 0;
    for (auto& member : members_) {
        if (member) hp += member->Hp;
    }
    return {maxHp_, hp};
}

void CompositeEnemy::Update() {
    if (!isShown_) return;
    Battle::Current()->Picture().UpdateGauge(*this);
    if (IsDead()) {
        Battle::Current()->Picture().RemoveGauge(*this);
        isShown_ = false;
        return;
    }
    const auto [max, hp] = GetGauge();
    const float limit = BalanceConfig::get_EnrageThreshold() * static_cast<float>(max);
    if (isEnraged_ || static_cast<float>(hp) >= limit) return;
    isEnraged_ = true;
    for (auto& member : members_) {
        if (member && !member->IsDead() && member->IsSpecial()) member->Enrage();
    }
}

}  // namespace game
