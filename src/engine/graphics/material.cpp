#include "engine/graphics/material.h"

namespace engine {

Color Material::GetColor(PropertyName name) const {
    if (Find(name) || !shader_) return Properties::GetColor(name);
    return shader_->defaults().GetColor(name);
}

std::unique_ptr<Asset> Material::Copy() const {
    auto copy = std::make_unique<Material>(shader_);
    copy->SetName(name());
    copy->CopyPropertiesFromMaterial(*this);
    return copy;
}

}  // namespace engine
