#include "engine/graphics/volume/volume_profile.h"

namespace engine {

VolumeComponent* VolumeProfile::Find(const TypeInfo& type) const {
    for (auto& component : components_) {
        if (&component->type() == &type) return component.get();
    }
    return nullptr;
}

}  // namespace engine
