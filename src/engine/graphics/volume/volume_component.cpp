#include "engine/graphics/volume/volume_component.h"

namespace engine {

AnyVolumeParameter::AnyVolumeParameter(VolumeComponent* owner) {
    owner->parameters_.push_back(this);
}

std::unique_ptr<VolumeComponent> VolumeComponent::Make(const TypeInfo& type) {
    std::unique_ptr<VolumeComponent> made(static_cast<VolumeComponent*>(type.make().release()));
    made->SetType(type);
    return made;
}

void VolumeComponent::Approach(const VolumeComponent& other, float weight) {
    for (size_t i = 0; i < parameters_.size(); ++i) {
        const AnyVolumeParameter& goal = *other.parameters_[i];
        if (goal.overrideState) parameters_[i]->Approach(goal, weight);
    }
}

}  // namespace engine
