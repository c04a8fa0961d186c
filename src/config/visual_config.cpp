#include "config/visual_config.h"

#include <algorithm>

namespace game {

void MapLayoutEntry::Describe(engine::Type<MapLayoutEntry>& type) {
    type.Field("Origin", &MapLayoutEntry::Origin);
    type.Field("NodeStep", &MapLayoutEntry::NodeStep);
    type.Field("LaneStep", &MapLayoutEntry::LaneStep);
    type.Field("HasJitter", &MapLayoutEntry::HasJitter);
    type.Field("LaneStepJitter", &MapLayoutEntry::LaneStepJitter);
    type.Field("NodeJitter", &MapLayoutEntry::NodeJitter);
    type.Field("CellJitter", &MapLayoutEntry::CellJitter);
}

void VisualConfig::Describe(engine::Type<VisualConfig>& description) {
    description.Base<PersistentSingleton<VisualConfig>>();
#define FIELD(type, name, ...) description.Field(#name, &VisualConfig::name)
#include "config/visual_config.inc"
}

const engine::Vector3& VisualConfig::GetBadgeOffset(int charges) {
    return get_BadgeOffsets().at(std::clamp(charges - 1, 0, 3));
}

engine::Ref<engine::ScriptableObject> VisualConfig::FindUnitVariant(std::string_view name) {
    auto& variants = get_UnitVariants();
    auto found = std::find_if(variants.begin(), variants.end(),
                              [&](auto& variant) { return variant->name() == name; });
    return found == variants.end() ? variants.at(0) : *found;
}

}  // namespace game
