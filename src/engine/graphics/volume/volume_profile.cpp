#include "engine/graphics/volume/volume_profile.h"

#include "engine/content/types.h"

namespace engine {

VolumeComponent* VolumeProfile::Find(const TypeInfo& type) const {
    for (auto& component : components_) {
        if (&component->type() == &type) return component.get();
    }
    return nullptr;
}

void ReadValue(VolumeComponents& components, const ContentNode& node, ContentReader& reader) {
    components.clear();
    for (auto& part : node.Map()) {
        const TypeInfo* type = Types::FindData(part.key());
        auto made = type ? type->make() : nullptr;
        if (!dynamic_cast<VolumeComponent*>(made.get())) {
            part.Fail("there is no effect '{0}'", part.key());
        }
        components.push_back(VolumeComponent::Make(*type));
        ReadRecord(*type, static_cast<Object*>(components.back().get()), part, reader);
    }
}

void CopyValue(const std::unique_ptr<VolumeComponent>& from, std::unique_ptr<VolumeComponent>& to,
               const Cloner&) {
    to.reset(static_cast<VolumeComponent*>(from->Copy().release()));
}

}  // namespace engine
