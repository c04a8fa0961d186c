#pragma once

#include <string_view>

#include "engine/graphics/assets/material.h"

namespace game {

/// Keeps one material for each shader, and creates it on the first request. `shader` is the name of
/// the shader. The cache does nothing until `Enable` is called.
class MaterialCache {
public:
    static void Enable();
    /// Returns null if the cache is disabled or there is no such shader.
    static engine::Ref<engine::Material> GetMaterial(std::string_view shader);
    /// Destroys the material of this shader at once.
    static void Remove(std::string_view shader);
    /// Destroys all materials at once.
    static void Clear();
    /// Returns the number of materials, or -1 while the cache is disabled.
    static int Count();
};

}  // namespace game
