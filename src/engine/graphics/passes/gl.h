#pragma once

#include "engine/graphics/assets/material.h"

namespace engine {

class RenderTexture;

/// Lines, drawn at once into the target that `Graphics::SetRenderTarget` says, with the material of
/// the last `Material::SetPass`. They are two pixels of it wide.
///
///     material->SetPass(0);
///     GL::LoadPixelMatrix();
///     GL::Color(Color::red);
///     GL::Begin(GL::LineStrip);
///     GL::Vertex({0.0f, 0.0f, 0.0f});
///     GL::Vertex({100.0f, 50.0f, 0.0f});
///     GL::End();
class GL {
public:
    enum Mode {
        /// From each point to the next.
        LineStrip = 2,
    };

    /// Points are pixels of the screen, from its lower left corner, also where the target is
    /// smaller. Before that they are those of the target.
    static void LoadPixelMatrix();
    static void Color(const engine::Color& color);
    static void Begin(Mode mode);
    static void Vertex(const Vector3& point);
    static void End();

    // What `Material` and `Graphics` tell.

    static void SetMaterial(const Ref<Material>& material);
    static void SetTarget(const Ref<RenderTexture>& target);
};

}  // namespace engine
