#pragma once

#include "engine/graphics/renderer.h"
#include "engine/math/curve.h"
#include "engine/object/behaviour.h"
#include "engine/text/rich_text_base.h"

namespace game {

/// Turns what shining letters reflect, in all texts of the material that the text beside it has.
class EnvironmentMapSpinner : public engine::Behaviour {
public:
    /// Degrees a second about x, y and z.
    engine::Vector3 rotationSpeeds;

    static void Describe(engine::Type<EnvironmentMapSpinner>& type);

private:
    void Awake();
    void Update();

    engine::Ref<engine::Material> material_;
};

/// Has the letters of the renderer beside it glow as a curve says.
class MaterialCurvePulse : public engine::Behaviour {
public:
    MaterialCurvePulse() { curve.postWrapMode = engine::WrapMode::Loop; }

    /// Begins again at its end, whatever keys it gets. 1 of its time takes about 4 seconds, never
    /// quite the same.
    engine::AnimationCurve curve;

    static void Describe(engine::Type<MaterialCurvePulse>& type);

private:
    void Start();
    void Update();

    engine::Ref<engine::Material> material_;
    float phase_ = 0.0f;
};

/// Turns its object, swings it, or moves it to and fro.
class SpinOscillateMover : public engine::Behaviour {
public:
    enum class Motion {
        Spin = 0,
        Swing = 1,
        Circle = 2,
    };
    Motion motion = Motion::Spin;
    /// Degrees a second to spin, else how much of the movement, where a round has 2 pi.
    float speed = 5.0f;
    /// Degrees to each side.
    int swingRange = 15;

    static void Describe(engine::Type<SpinOscillateMover>& type);

private:
    void Awake();
    void Update();

    float time_ = 0.0f;
    engine::Vector3 initialEuler_;
    engine::Vector3 initialPosition_;
};

}  // namespace game
