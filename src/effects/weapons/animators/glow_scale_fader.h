#pragma once

#include "engine/graphics/renderer.h"

namespace game {

/// A glow that grows from scale 0, and fades out after a while. The material of its renderer needs
/// the property `color`.
class GlowScaleFader : public engine::Behaviour {
public:
    engine::Vector3 targetScale;
    /// Fraction of the difference to `targetScale` by which the scale grows per second.
    float growSpeed = 0.0f;
    /// Fraction of the remaining colour and opacity that is lost per second.
    float fadeSpeed = 0.0f;
    /// Seconds from the appearance of the glow until it begins to fade.
    float fadeDelay = 0.0f;
    /// Whether the glow starts by itself, and again each time it has faded out. Otherwise, only
    /// `OnSpawned` starts it.
    bool loop = false;

    static void Describe(engine::Type<GlowScaleFader>& type);

private:
    void Awake();
    void Start();
    void OnSpawned();
    void OnDespawned();
    void Update();
    void SetColor(const engine::Color& color);

    engine::Ref<engine::Material> material_;
    engine::Color baseColor_;
    engine::Color color_;
    bool running_ = false;
    bool fading_ = false;
    int fadeTimerId_ = 0;
};

}  // namespace game
