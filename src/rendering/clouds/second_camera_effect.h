#pragma once

#include <memory>

#include "engine/graphics/assets/material.h"
#include "engine/graphics/camera.h"
#include "engine/object/behaviour.h"

namespace game {

/// Makes clouds of the things on some layers: soft, lit from one side, and with the solid things
/// that stand in them showing through. It stands beside a camera and has a second one of its own,
/// which draws them small: first how far they are away, then what they look like.
///
///     Camera: {}
///     SecondCameraEffect: {cloudMask: 1024, glowMask: 2048, solidMask: 1, light: ../Moon}
///
/// All sizes are in units of the world. `LightVolume`s shine inside the clouds.
class SecondCameraEffect : public engine::Behaviour {
public:
    // One bit for each layer. The camera itself shows the first two no more.

    int cloudMask = 0;
    /// What is drawn over the clouds before they come into the picture: light volumes.
    int glowMask = 0;
    /// What hides clouds behind it.
    int solidMask = 0;

    /// The clouds are drawn in so many times fewer rows.
    int cloudDivisor = 3;
    /// So many times fewer rows for their outlines before solid things.
    int edgeDivisor = 2;
    /// 10 has them shine through where they are thin.
    int detail = 5;
    /// Off, solid things cut them off less exactly, at less cost.
    bool hasFineEdges = true;

    /// How far the clouds' outlines spread.
    float softness = 10.0f;
    /// 0, 5 or 10.
    int quality = 10;
    /// Added to the softness of all places, however near.
    float leastSoftness = 0.0f;
    float softnessFactor = 1.5f;
    /// Far clouds are softer or harder than near ones, by this power of their distance.
    bool hasFalloff = false;
    float falloffExponent = 0.0f;

    /// `noise` runs through them.
    bool isMoving = false;
    engine::Ref<engine::Texture> noise;
    engine::Vector3 velocity{2.0f, 1.0f, 3.0f};
    /// How often the noise repeats, in their light and in their shape.
    float lightTiling = 1.0f;
    float shapeTiling = 1.0f;
    /// How much it changes their light, their shape and their depth.
    float lightNoise = 1.0f;
    float shapeNoise = 1.0f;
    float depthNoise = 1.0f;
    float speed = 0.2f;
    /// How large a cloud is.
    float worldScale = 10.0f;

    /// Shines along its z axis.
    engine::Ref<engine::Component> light;
    bool hasAmbientTexture = false;
    /// From the light below to that above.
    engine::Ref<engine::Texture> ambientTexture;
    engine::Color lightColor = engine::Color::white;
    engine::Color ambientColor{0.6f, 0.72f, 0.84f, 1.0f};
    float ambientAmount = 0.75f;
    /// How narrow and how bright the rim is that light has behind a cloud.
    float rimSharpness = 3.0f;
    float rimLight = 0.5f;
    /// How deep a solid thing stands in a cloud before that covers it.
    float fadeDepth = 1.0f;

    static void Describe(engine::Type<SecondCameraEffect>& type);

private:
    using Target = engine::Ref<engine::RenderTexture>;

    void Awake();
    void Enable();
    void Disable() { ReleaseTargets(); }
    void Start();
    void RenderImage(const Target& source, const Target& destination);

    /// Takes new targets when the camera's part of the screen or a divisor has changed.
    void Prepare();
    void RenderEffect(const Target& source, const Target& destination);
    bool HasShaders() const;
    /// What the second camera sees on these layers: which way it faces, and how far it is away.
    void RenderShape(int mask, const Target& target);
    void RenderColors();
    /// Clears the edge of the colors: a cloud that the picture cuts off would spread along it.
    void DrawBorder();
    void SetMaterialValues();
    void SetLight();
    void SetNoise();
    void SetView();
    void SelectQualityShader();

    Target GetTarget(int divisor) const;
    void ReleaseTargets();

    std::unique_ptr<engine::Material> composite_;
    std::unique_ptr<engine::Material> filter_;
    std::unique_ptr<engine::Material> blur_;
    std::unique_ptr<engine::Material> border_;
    engine::Ref<engine::Shader> shapeShader_;

    engine::Ref<engine::Camera> camera_;
    engine::Ref<engine::Camera> secondCamera_;

    /// How far solid things are away.
    Target solids_;
    /// How far clouds are away, and which way they face.
    Target shape_;
    Target colors_;
    // Steps take turns between these two.
    Target first_;
    Target second_;
    /// Null when the picture takes them from `first_`.
    Target edges_;

    int lastQuality_ = -1;
    int lastCloudDivisor_ = -1;
    int lastEdgeDivisor_ = -1;
    engine::Rect lastRect_{};
};

/// Makes clouds of a second set of layers, beside the first one.
class SecondCameraEffectVariant : public SecondCameraEffect {
public:
    static void Describe(engine::Type<SecondCameraEffectVariant>& type) {
        type.Base<SecondCameraEffect>();
    }
};

}  // namespace game
