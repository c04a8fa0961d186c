#pragma once

#include "engine/graphics/texture.h"
#include "engine/math/curve.h"
#include "engine/object/behaviour.h"

namespace game {

/// Swings to and fro as a curve says, as a sign in the wind.
class CurveSwing : public engine::Behaviour {
public:
    /// Where the curve is 1, the object is turned by so many degrees about the axis.
    float angle = 15.0f;
    engine::Vector3 axis = engine::Vector3::up;
    /// Runs from 0 to 1 in each period.
    engine::AnimationCurve curve;
    /// In seconds.
    float period = 0.0f;
    float startTime = 0.0f;

    void Restart() { time_ = startTime; }

    static void Describe(engine::Type<CurveSwing>& type);

private:
    void Start();
    void Update();

    engine::Quaternion baseRotation_;
    float time_ = 0.0f;
};

/// Turns on by the same angles in each frame, however long that was.
class FrameRotator : public engine::Behaviour {
public:
    engine::Vector3 eulerPerFrame;

    static void Describe(engine::Type<FrameRotator>& type);

private:
    void Update() { transform()->Rotate(eulerPerFrame); }
};

/// Gives the renderer beside it a place among things that one can see through.
class RendererSortingOrder : public engine::Behaviour {
public:
    int sortingOrder = 0;

    static void Describe(engine::Type<RendererSortingOrder>& type);

private:
    void Start();
};

/// Keeps a render texture as large as the screen.
class ScreenSizedRenderTexture : public engine::Behaviour {
public:
    engine::Ref<engine::RenderTexture> texture;
    /// Off: it keeps `size`.
    bool matchScreen = true;
    engine::Vector2Int size;

    void Resize();

    static void Describe(engine::Type<ScreenSizedRenderTexture>& type);

private:
    void Update();
};

}  // namespace game
