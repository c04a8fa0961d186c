#include "battle/enemies/attack_routine.h"

#include <algorithm>

#include "battle/board/board_grid.h"
#include "battle/enemies/unit_base.h"
#include "battle/enemies/unit_manager.h"
#include "data/data_tables.h"
#include "data/rows/battle.h"
#include "engine/math/random.h"

namespace game {

namespace {

/// Returns whether this is the action "Awakening", with which a boss begins each phase.
bool IsAwakening(int actionId) {
    return actionId == 446523 || actionId == 447523 || actionId == 448523;
}

}  // namespace

std::unique_ptr<AttackRoutine> AttackRoutine::Create(const engine::Ref<UnitBase>& owner,
                                                     int routineId) {
    auto* row = routineId ? DataTables::FindRoutine(routineId) : nullptr;
    if (!row) return nullptr;
    return std::unique_ptr<AttackRoutine>(new AttackRoutine(owner, *row));
}

AttackRoutine::AttackRoutine(const engine::Ref<UnitBase>& owner, const RoutineRow& definition)
    : owner_(owner), definition_(definition) {
    auto add = [](std::vector<Entry>& entries, const RoutineChoice& choice, float cooldown) {
        auto* behaviour = DataTables::FindBehaviour(choice.behaviourId);
        if (behaviour) entries.push_back({behaviour, choice.value, cooldown, {}, false});
    };
    for (auto& choice : definition.weighted) {
        if (choice.value > 0.0f) add(weighted_, choice, choice.cooldown);
    }
    for (auto& choice : definition.thresholds) {
        if (choice.value > 0.0f) add(thresholds_, choice, 0.0f);
    }
    add(reaction_, definition.reaction, definition.reaction.cooldown);
}

void AttackRoutine::StartRandomized() {
    Restart();
    // Wait for the whole `interval` in the back row, and for half of it in the other rows.
    const bool isBehind = BoardGrid::IsBackRow(false, owner_->GetCell());
    const float interval = definition_.interval * (isBehind ? 1.0f : 0.5f);
    interval_.Start(interval + engine::Random::Range(0.0f, 0.5f));
}

void AttackRoutine::Restart() {
    state_ = State::Choosing;
    interval_.Start(definition_.interval);
    current_ = nullptr;
    step_ = -1;
}

void AttackRoutine::Update(float seconds) {
    interval_.Tick(seconds);
    for (auto* entries : {&weighted_, &reaction_}) {
        for (auto& entry : *entries) entry.timer.Tick(seconds);
    }
    switch (state_) {
        case State::Choosing:
            if (interval_.IsDone()) Choose();
            break;
        case State::Issuing:
            if (owner_->CanStartAction()) Issue();
            break;
        case State::Refused:
        case State::Finished: Restart(); break;
    }
}

void AttackRoutine::Choose() {
    auto* chosen = FindChoice();
    // If the chosen behaviour is still cooling down, choose again in the next frame.
    if (!chosen || chosen->timer.IsRunning()) return;
    current_ = chosen;
    state_ = State::Issuing;
    for (auto& entry : weighted_) {
        if (entry.behaviour == chosen->behaviour) entry.timer.Start(entry.cooldown);
    }
    chosen->timer.Start(chosen->cooldown);
}

AttackRoutine::Entry* AttackRoutine::FindChoice() {
    if (!reaction_.empty()) {
        const auto units = UnitManager::Instance()->GetAllUnits();
        const bool isAllyHurt = std::any_of(units.begin(), units.end(), [&](auto& unit) {
            return unit != owner_ && unit->IsDamaged();
        });
        if (isAllyHurt && engine::Random::Range(0.0f, 1.0f) < reaction_[0].value) {
            return &reaction_[0];
        }
    }
    for (auto& entry : thresholds_) {
        if (entry.used || owner_->GetHpFraction() > entry.value) continue;
        entry.used = true;
        return &entry;
    }
    float total = 0.0f;
    for (auto& entry : weighted_) total += entry.value;
    float draw = engine::Random::Range(0.0f, total);
    for (auto& entry : weighted_) {
        if (draw < entry.value) return &entry;
        draw -= entry.value;
    }
    return nullptr;
}

void AttackRoutine::Issue() {
    ++step_;
    const int actionId = GetCurrentActionId();
    if (!actionId) {
        state_ = State::Finished;
        return;
    }
    if (IsAwakening(actionId)) owner_->BossLocked = false;
    if (!owner_->UseAction(actionId)) state_ = State::Refused;
}

int AttackRoutine::GetCurrentActionId() const {
    const auto step = static_cast<size_t>(step_);
    return current_ && step < current_->behaviour->actionIds.size()
               ? current_->behaviour->actionIds[step]
               : 0;
}

std::vector<int> AttackRoutine::CollectActionIds() const {
    std::vector<int> ids;
    for (auto* entries : {&weighted_, &thresholds_, &reaction_}) {
        for (auto& entry : *entries) {
            const auto& actions = entry.behaviour->actionIds;
            std::remove_copy(actions.begin(), actions.end(), std::back_inserter(ids), 0);
        }
    }
    return ids;
}

}  // namespace game
