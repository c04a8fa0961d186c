#include "engine/graphics/volume/volume_profile.h"

namespace engine {

Ref<VolumeComponent> VolumeProfile::TryGet(const TypeInfo& type) const {
    for (auto& component : components_) {
        if (&component->type() == &type) return component.get();
    }
    return nullptr;
}

Ref<VolumeComponent> VolumeProfile::Add(const TypeInfo& type) {
    if (const auto there = TryGet(type)) return there;
    return components_.emplace_back(VolumeComponent::Make(type)).get();
}

}  // namespace engine
