#pragma once

#include "engine/graphics/renderer.h"

namespace game {

/// A glow that grows from nothing, and fades out after a while. Its renderer's material has a
/// `color`.
class GlowScaleFader : public engine::Behaviour {
public:
    engine::Vector3 targetScale;
    /// Both are the share of the way left that it goes in a second.
    float growSpeed = 0.0f;
    float fadeSpeed = 0.0f;
    /// In seconds, from its beginning.
    float fadeDelay = 0.0f;
    /// Begins by itself, and anew whenever it has faded out. Otherwise it waits for the pool.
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
