#include "core/balance_config.h"

#include <algorithm>
#include <cmath>

namespace game {

void GaugeStep::Describe(engine::Type<GaugeStep>& type) {
    type.Field("StepValueA", &GaugeStep::StepValueA);
    type.Field("StepValueB", &GaugeStep::StepValueB);
    type.Field("StepFlagA", &GaugeStep::StepFlagA);
    type.Field("StepFlagB", &GaugeStep::StepFlagB);
}

void FloorParameterSet::Describe(engine::Type<FloorParameterSet>& type) {
    type.Field("FloorCountA", &FloorParameterSet::FloorCountA);
    type.Field("FloorCountB", &FloorParameterSet::FloorCountB);
    type.Field("FloorListA", &FloorParameterSet::FloorListA);
    type.Field("FloorListB", &FloorParameterSet::FloorListB);
    type.Field("FloorIndexA", &FloorParameterSet::FloorIndexA);
    type.Field("FloorListC", &FloorParameterSet::FloorListC);
    type.Field("FloorIndexB", &FloorParameterSet::FloorIndexB);
    type.Field("FloorValueA", &FloorParameterSet::FloorValueA);
    type.Field("FloorValueB", &FloorParameterSet::FloorValueB);
    type.Field("FloorValueC", &FloorParameterSet::FloorValueC);
    type.Field("FloorValueD", &FloorParameterSet::FloorValueD);
    type.Field("FloorValueE", &FloorParameterSet::FloorValueE);
    type.Field("FloorValueF", &FloorParameterSet::FloorValueF);
    type.Field("MarkedNodeCountA", &FloorParameterSet::MarkedNodeCountA);
    type.Field("MarkedNodeCountB", &FloorParameterSet::MarkedNodeCountB);
    type.Field("FloorFactor", &FloorParameterSet::FloorFactor);
    type.Field("RandomCountMin", &FloorParameterSet::RandomCountMin);
    type.Field("RandomCountMax", &FloorParameterSet::RandomCountMax);
    type.Field("FloorValueG", &FloorParameterSet::FloorValueG);
    type.Field("FloorValueH", &FloorParameterSet::FloorValueH);
}

void GroupEntry::Describe(engine::Type<GroupEntry>& type) {
    type.Field("IdA", &GroupEntry::IdA);
    type.Field("IdB", &GroupEntry::IdB);
    type.Field("IdC", &GroupEntry::IdC);
    type.Field("IdD", &GroupEntry::IdD);
}

void GroupTableSet::Describe(engine::Type<GroupTableSet>& type) {
    type.Field("GroupEntriesA", &GroupTableSet::GroupEntriesA);
    type.Field("GroupEntriesB", &GroupTableSet::GroupEntriesB);
    type.Field("GroupEntriesC", &GroupTableSet::GroupEntriesC);
    type.Field("GroupValues", &GroupTableSet::GroupValues);
    type.Field("GroupExtra", &GroupTableSet::GroupExtra);
    type.Field("GroupAssets", &GroupTableSet::GroupAssets);
}

void BalanceConfig::Describe(engine::Type<BalanceConfig>& description) {
    description.Base<PersistentSingleton<BalanceConfig>>();
#define FIELD(type, name, ...) description.Field(#name, &BalanceConfig::name)
#include "core/balance_config.inc"
}

float BalanceConfig::GetGaugeLevelFactor(int level) {
    auto& factors = get_GaugeLevelFactors();
    if (factors.empty()) return 1.0f;
    return factors[std::clamp(level - 1, 0, static_cast<int>(factors.size()) - 1)];
}

const GaugeStep& BalanceConfig::GetGaugeStep(float fullness) {
    auto& steps = get_GaugeSteps();
    const double step = std::ceil(static_cast<double>(fullness * 10.0f));
    return steps.at(static_cast<size_t>(std::clamp(step, 0.0, steps.size() - 1.0)));
}

bool BalanceConfig::FlagAt(const PartyFlags& flags, int place) {
    return place >= static_cast<int>(flags.size()) || flags[place];
}

engine::Vector2Int BalanceConfig::CellAt(const std::vector<Vector2Int>& cells, int place) {
    return place < static_cast<int>(cells.size()) ? cells[place] : StartCells[0];
}

}  // namespace game
