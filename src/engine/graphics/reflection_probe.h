#pragma once

#include "engine/graphics/assets/texture.h"
#include "engine/math/color.h"
#include "engine/object/behaviour.h"

namespace engine {

/// Takes pictures of all that stands around it, for things that mirror it.
///
/// Six square pictures lie side by side in one texture: right, left, up, down, forward, back.
/// Shaders look into it by `include/surroundings.glsl`.
class ReflectionProbe : public Behaviour {
public:
    /// How wide each of the six is, in pixels.
    int resolution = 128;
    /// What shows where nothing stands.
    Color backgroundColor = Color::black;

    static Ref<RenderTexture> CreateTexture(int resolution);

    /// Takes the pictures now, into this texture. Without one they go into a texture of its own,
    /// which all shaders then see as `surroundings`.
    void RenderProbe(Ref<RenderTexture> texture = nullptr);

    static void Describe(Type<ReflectionProbe>& type);

private:
    void OnDestroy() { Object::Destroy(texture_); }

    Ref<RenderTexture> texture_;
};

}  // namespace engine
