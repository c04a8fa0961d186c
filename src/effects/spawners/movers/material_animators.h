#pragma once

#include "engine/graphics/assets/material.h"
#include "engine/object/behaviour.h"

namespace game {

/// Drives how far the renderer beside it is eaten away, and destroys the object once nothing is
/// left.
class MaterialAnimator : public engine::Behaviour {
public:
    /// What the renderer shows from the start on; null leaves it as it is.
    engine::Ref<engine::Material> material;

    static void Describe(engine::Type<MaterialAnimator>& type);

protected:
    /// Comes when it wakes, since an effect may be drawn once before it starts, and again when it
    /// starts: until then, whoever makes one may change its fields.
    void Begin();
    /// 0 shows all, 1 nothing.
    void Show(float value);

private:
    /// The renderer's own copy.
    engine::Ref<engine::Material> instance_;
};

/// Vanishes after a while: slowly at first, and a little more with every frame.
class MaterialRamp : public MaterialAnimator {
public:
    /// In seconds.
    float holdTime = 0.0f;
    /// What it vanishes by in a frame, in the end.
    float rampSpeed = 1.0f;

    static void Describe(engine::Type<MaterialRamp>& type);

private:
    void Update();

    float timer_ = 0.0f;
    float rate_ = 0.0f;
    float value_ = 0.0f;
};

/// Appears after `holdTime`, and vanishes after its lifetime. Without a lifetime it does nothing.
class MaterialFader : public MaterialAnimator {
public:
    /// In seconds from the start.
    float holdTime = 0.0f;
    float lifetime = 0.0f;
    /// By how much it appears, and vanishes, in a second.
    float fallRate = 1.0f;
    float riseRate = 1.0f;

    /// Lasts a second longer than this; or stops changing.
    void SetLifetime(float seconds, bool disable);

    static void Describe(engine::Type<MaterialFader>& type);

private:
    void Begin();
    void Update();

    float timer_ = 0.0f;
    float value_ = 0.0f;
};

}  // namespace game
