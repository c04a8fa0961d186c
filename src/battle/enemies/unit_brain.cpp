#include "battle/enemies/unit_brain.h"

#include <algorithm>

#include "battle/enemies/boss_brain.h"
#include "battle/enemies/unit_base.h"
#include "config/balance_config.h"
#include "data/rows/battle.h"
#include "progression/tutorial/tutorial_flow.h"

namespace game {

std::unique_ptr<UnitBrain> UnitBrain::Create(const engine::Ref<UnitBase>& owner) {
    if (owner->IsBoss()) return std::make_unique<BossBrain>(owner);
    auto brain = std::make_unique<UnitBrain>(owner);
    const auto& ids = owner->GetDefinition().routineIds;
    for (size_t i = 0; i < ids.size(); ++i) {
        brain->routines_[i] = AttackRoutine::Create(owner, ids[i]);
    }
    brain->SelectRoutine();
    return brain;
}

void UnitBrain::Update(float seconds) {
    if (TutorialFlow::IsEnemyAiPaused()) return;
    SelectRoutine();
    if (current_) current_->Update(seconds);
}

void UnitBrain::SelectRoutine() {
    const int row = std::clamp(owner_->Cell.y, 0, 2);
    auto* routine = routines_[row + (isEnraged_ ? 3 : 0)].get();
    // If the unit has no routine for this row, continue with the current one.
    if (!routine || routine == current_) return;
    current_ = routine;
    current_->StartRandomized();
}

std::vector<const AttackRoutine*> UnitBrain::GetRoutines() const {
    std::vector<const AttackRoutine*> routines;
    for (auto& routine : routines_) routines.push_back(routine.get());
    return routines;
}

std::vector<int> UnitBrain::CollectActionIds() const {
    std::vector<int> ids;
    for (auto* routine : GetRoutines()) {
        if (!routine) continue;
        for (int id : routine->CollectActionIds()) {
            if (std::ranges::find(ids, id) == ids.end()) ids.push_back(id);
        }
    }
    return ids;
}

void UnitBrain::OnDamaged(Damage& damage) {
    const float limit =
        BalanceConfig::get_EnrageThreshold() * static_cast<float>(owner_->GetMaxHp());
    const bool falls = static_cast<float>(owner_->Hp) >= limit &&
                       static_cast<float>(damage.newHp) < limit && damage.newHp > 0;
    if (falls && owner_->CanEnrage()) owner_->Enrage();
}

}  // namespace game
