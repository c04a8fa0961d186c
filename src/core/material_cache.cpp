#include "core/material_cache.h"

#include "engine/base/state.h"

namespace game {

using engine::Material;
using engine::Object;
using engine::Ref;

namespace {

struct Cache {
    std::map<std::string, Ref<Material>, std::less<>> materials;
    bool isEnabled = false;
};

}  // namespace

void MaterialCache::Enable() { engine::State<Cache>().isEnabled = true; }

Ref<Material> MaterialCache::GetMaterial(std::string_view shader) {
    auto& cache = engine::State<Cache>();
    if (!cache.isEnabled) return nullptr;
    auto found = cache.materials.find(shader);
    if (found != cache.materials.end()) return found->second;
    auto source = engine::Shader::Find(shader);
    if (!source) return nullptr;
    auto material = engine::Asset::Create<Material>(source);
    cache.materials.emplace(shader, material);
    return material;
}

void MaterialCache::Remove(std::string_view shader) {
    auto& materials = engine::State<Cache>().materials;
    auto found = materials.find(shader);
    if (found == materials.end()) return;
    Object::DestroyImmediate(found->second);
    materials.erase(found);
}

void MaterialCache::Clear() {
    for (auto& [shader, material] : std::exchange(engine::State<Cache>().materials, {})) {
        Object::DestroyImmediate(material);
    }
}

int MaterialCache::Count() {
    auto& cache = engine::State<Cache>();
    return cache.isEnabled ? static_cast<int>(cache.materials.size()) : -1;
}

}  // namespace game
