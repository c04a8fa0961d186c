#include "battle_view/enemies/unit_view_config.h"

#include <span>

#include "engine/object/describe.h"

namespace game {

using engine::Color32;

UnitViewConfig::UnitViewConfig() {
    Steps = {{{"step_left", {}}, {"step_right", {}}, {"step_front", {}}, {"step_back", {}}}};
    MarkedColor = Color32{255, 176, 160};
    MoonlessColor = Color32{176, 184, 224};
    MoonlessMarkedColor = Color32{224, 150, 170};
}

const std::string& UnitViewConfig::GetActionState(int animation) const {
    static const std::string none;
    const std::span<const std::string> groups[] = {Light, Heavy, Help};
    const int group = animation / 10 - 1;
    const int index = animation % 10 - 1;
    if (group < 0 || group > 2 || index < 0) return none;
    return index < static_cast<int>(groups[group].size()) ? groups[group][index] : none;
}

void UnitViewConfig::Step::Describe(engine::Type<Step>& type) {
    type.Field("State", &Step::State);
    type.Field("Curve", &Step::Curve);
}

void UnitViewConfig::Describe(engine::Type<UnitViewConfig>& type) {
#define FIELD(name) type.Field(#name, &UnitViewConfig::name)
    FIELD(Idle);
    FIELD(Held);
    FIELD(WindUp);
    FIELD(Hit);
    FIELD(Death);
    FIELD(Stagger);
    FIELD(Rage);
    FIELD(Light);
    FIELD(Heavy);
    FIELD(Help);
    FIELD(Steps);
    FIELD(SpeedPercent);
    FIELD(StepSound);
    FIELD(HitSound);
    FIELD(DeathSound);
    FIELD(RageSound);
    FIELD(RageSoundDelay);
    FIELD(ModelOffset);
    FIELD(ModelScale);
    FIELD(EffectAnchorOffset);
    FIELD(MarkerOffset);
    FIELD(Turn);
    FIELD(Recoil);
    FIELD(OutlineIntensity);
    FIELD(MarkedColor);
    FIELD(MoonlessColor);
    FIELD(MoonlessMarkedColor);
    FIELD(MoonlessAlpha);
#undef FIELD
}

}  // namespace game
