#pragma once

#include "engine/graphics/volume/volume_component.h"
#include "engine/math/color.h"
#include "engine/math/vector.h"

namespace engine {

class Camera;

/// Bright things light up what is around them.
class Bloom : public VolumeComponent {
public:
    /// How bright: a white sheet in the sun has 1.
    VolumeParameter<float> threshold{this, 0.9f};
    ClampedFloatParameter intensity{this, 0.0f, 0.0f, 10.0f};
    /// How far the light spreads.
    ClampedFloatParameter scatter{this, 0.7f, 0.0f, 1.0f};

    static void Describe(Type<Bloom>& type);
};

/// Far things are out of focus, and with them what one can see them through: smoke, sparks.
class DepthOfField : public VolumeComponent {
public:
    /// The distances at which things begin to blur, and from which on they are as blurred as can
    /// be.
    VolumeParameter<float> gaussianStart{this, 10.0f};
    VolumeParameter<float> gaussianEnd{this, 30.0f};
    /// How much that is.
    ClampedFloatParameter gaussianMaxRadius{this, 0.0f, 0.0f, 1.0f};

    static void Describe(Type<DepthOfField>& type);
};

/// Makes the picture brighter or darker, with all that lies over it.
class LiftGammaGain : public VolumeComponent {
public:
    /// What red, green and blue are multiplied with, and what is added to these three factors: (1,
    /// 1, 1, 0.5) is half as bright again.
    VolumeParameter<Vector4> gain{this, {1.0f, 1.0f, 1.0f, 0.0f}};

    static void Describe(Type<LiftGammaGain>& type);
};

/// Lays a color over what a camera and its whole stack show.
class ScreenFlash : public VolumeComponent {
public:
    VolumeParameter<Color> color{this, Color::white};
    /// 0 shows nothing of it, 1 nothing else.
    ClampedFloatParameter strength{this, 0.0f, 0.0f, 1.0f};

    static void Describe(Type<ScreenFlash>& type);
};

/// Lays a color around the edges of all that; the middle stays free.
class EdgeFlash : public VolumeComponent {
public:
    VolumeParameter<Color> color{this, Color::red};
    ClampedFloatParameter strength{this, 0.0f, 0.0f, 1.0f};

    static void Describe(Type<EdgeFlash>& type);
};

/// What the effects make of one picture.
struct PictureEffects {
    float bloomThreshold = 0.0f;
    float bloomIntensity = 0.0f;
    float bloomScatter = 0.0f;

    float blurStart = 0.0f;
    float blurEnd = 0.0f;
    float blurRadius = 0.0f;

    /// For linear light.
    Color gain = Color::white;

    /// The alpha is the strength.
    Color screenFlash = Color::clear;
    Color edgeFlash = Color::clear;

    bool HasFlash() const { return screenFlash.a > 0.0f || edgeFlash.a > 0.0f; }
    /// Of two flashes the stronger one stays there.
    void MoveFlashesTo(PictureEffects& other);

    /// As the camera's volumes say now.
    static PictureEffects Of(const Camera& camera);
};

}  // namespace engine
