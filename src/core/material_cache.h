#pragma once

#include <string_view>

#include "engine/graphics/assets/material.h"

namespace game {

/// One material for each shader, made when it is first asked for. It does nothing until it is
/// enabled.
class MaterialCache {
public:
    static void Enable();
    /// Null while disabled, and when there is no such shader.
    static engine::Ref<engine::Material> GetMaterial(std::string_view shader);
    /// These destroy the materials at once.
    static void Remove(std::string_view shader);
    static void Clear();
    /// -1 while disabled.
    static int Count();
};

}  // namespace game
