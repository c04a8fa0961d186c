#include "battle/enemies/boss_brain.h"

#include <algorithm>

#include "battle/battle.h"
#include "battle/enemies/unit_base.h"
#include "battle/enemies/unit_figure.h"
#include "battle/enemies/unit_manager.h"
#include "config/balance_config.h"
#include "data/rows/battle.h"

namespace game {

namespace {

constexpr int lastPhase = 3;

}  // namespace

const std::vector<GroupEntry>& BossBrain::GetPhases(int unitId) {
    const int boss = unitId == 801140 ? 1 : unitId == 802140 ? 2 : 0;
    return BalanceConfig::get_GroupTables().Select(boss);
}

BossBrain::BossBrain(const engine::Ref<UnitBase>& owner) : UnitBrain(owner) {
    const auto& config = BalanceConfig::get_GroupTables();
    const auto& definitions = GetPhases(owner->GetDefinition().id);
    const auto maxHp = static_cast<float>(owner->GetMaxHp());
    for (size_t i = 0; i < phases_.size() && i < definitions.size(); ++i) {
        auto& phase = phases_[i];
        phase.opening = AttackRoutine::Create(owner, definitions[i].OpeningRoutine);
        phase.calling = AttackRoutine::Create(owner, definitions[i].CallingRoutine);
        phase.escorted = AttackRoutine::Create(owner, definitions[i].EscortedRoutine);
        phase.lone = AttackRoutine::Create(owner, definitions[i].LoneRoutine);
        if (i < config.PhaseEnds.size()) {
            phase.threshold = static_cast<int>(maxHp * config.PhaseEnds[i]);
        }
    }
    SelectRoutine();
    if (current_) current_->StartRandomized();
}

void BossBrain::SelectRoutine() {
    auto& phase = phases_[phase_];
    const bool isAlone = UnitManager::Instance()->Count() < 2;
    if (phase.step == Step::Begin) {
        current_ = phase.opening.get();
        phase.step = Step::Opening;
    }
    if (phase.step == Step::Opening) {
        phase.areReinforcementsDone = false;
        if (!current_ || current_->GetState() == AttackRoutine::State::Finished) {
            current_ = phase.calling.get();
            phase.step = Step::Calling;
        }
        TryAdvancePhase();
    }
    if (phase.step == Step::Calling) {
        if (!current_ || phase.areReinforcementsDone) {
            current_ = phase.escorted.get();
            phase.step = Step::Escorted;
        } else if (TryAdvancePhase()) {
            UnitManager::Instance()->ClearPendingWave();
        }
    }
    if (phase.step == Step::Escorted) {
        if (!TryAdvancePhase() && isAlone) {
            current_ = phase.lone.get();
            phase.step = Step::Alone;
        }
    }
    if (phase.step == Step::Alone) TryAdvancePhase();
    if (phase.step == Step::Ended && phase_ < lastPhase && !owner_->Figure().IsBusy() &&
        UnitManager::Instance()->Count() < 2) {
        BeginNextPhase();
    }
}

std::vector<const AttackRoutine*> BossBrain::GetRoutines() const {
    std::vector<const AttackRoutine*> routines;
    for (auto& phase : phases_) {
        for (auto* routine : {&phase.opening, &phase.calling, &phase.escorted, &phase.lone}) {
            routines.push_back(routine->get());
        }
    }
    return routines;
}

bool BossBrain::TryAdvancePhase() {
    auto& phase = phases_[phase_];
    if (owner_->Hp > phase.threshold) return false;
    current_ = nullptr;
    phase.step = Step::Ended;
    if (phase_ < 2) {
        owner_->Stagger();
    } else {
        owner_->Enrage();
        Battle::Current()->Picture().PlayPhaseBreak(*owner_);
    }
    UnitManager::Instance()->DamageAllExcept(owner_);
    return true;
}

void BossBrain::BeginNextPhase() {
    ++phase_;
    Battle::Current()->Picture().ShowPhase(*owner_, phase_);
    if (phase_ < lastPhase) return;
    for (int id : BalanceConfig::get_GroupTables().LastPhasePassives) {
        owner_->GetStats().ApplyPassiveEffect(id);
    }
}

void BossBrain::OnDamaged(Damage& damage) {
    if (phase_ == lastPhase || damage.newHp >= GetFloor()) return;
    damage = {GetFloor(), 0, false};
}

bool BossBrain::IsInLastPhase() const { return phase_ == lastPhase; }

int BossBrain::GetPhaseHpCap() const {
    return phase_ == lastPhase ? GetFloor() : owner_->GetMaxHp() - GetFloor();
}

int BossBrain::GetPhaseHp() const {
    return phase_ == lastPhase ? owner_->Hp : std::max(owner_->Hp - GetFloor(), 0);
}

bool BossBrain::CanStartAction() const {
    const auto units = UnitManager::Instance()->GetAllUnits();
    return units.size() < 2 ||
           std::any_of(units.begin(), units.end(), [](auto& unit) { return unit->Cell.y == 0; });
}

bool BossBrain::IsActingStep() const {
    const Step step = phases_[phase_].step;
    return step == Step::Escorted || step == Step::Alone;
}

void BossBrain::OnReinforcementsDone() {
    if (current_) phases_[phase_].areReinforcementsDone = true;
}

}  // namespace game
