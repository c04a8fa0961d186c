#pragma once

#include <array>
#include <string>

#include "engine/math/color.h"
#include "engine/math/curve.h"
#include "engine/math/vector.h"
#include "engine/object/asset.h"

namespace game {

/// How an enemy of one model looks and moves: `content/data/units` has one for each, which
/// `VisualConfig` lists. A state is one of its animator.
class UnitViewConfig : public engine::ScriptableObject {
public:
    UnitViewConfig();

    // What it does, until something else happens. Idle, Held and WindUp go on; all others end by
    // themselves.

    std::string Idle = "idle";
    std::string Held = "held";
    std::string WindUp = "windup";
    std::string Hit = "hit";
    std::string Death = "death";
    /// A boss in his first phases, and who rages from now on.
    std::string Stagger = "stagger";
    std::string Rage = "rage";

    /// The blows that `ActionRow::animation` calls 11 to 13, 21 to 24 and 31 to 33. They land as
    /// late as the action's `leadTime` says.
    std::array<std::string, 3> Light{"jab", "sweep", "stomp"};
    std::array<std::string, 4> Heavy{"slam", "slam", "slam", "slam"};
    std::array<std::string, 3> Help{"call", "call", "call"};
    /// Empty for any other number.
    const std::string& GetActionState(int animation) const;

    /// To the left, to the right, towards the party and away from it.
    struct Step {
        std::string State;
        /// The share of the way by that of the time.
        engine::AnimationCurve Curve;

        static void Describe(engine::Type<Step>& type);
    };
    std::array<Step, 4> Steps;
    int SpeedPercent = 100;

    // Sounds, by their keys.

    std::string StepSound;
    std::string HitSound;
    std::string DeathSound;
    std::string RageSound;
    float RageSoundDelay = 0.0f;

    /// From the middle of its cells.
    engine::Vector3 ModelOffset;
    engine::Vector3 ModelScale = engine::Vector3::one;
    /// From the middle of the figure to where effects on it begin.
    engine::Vector3 EffectAnchorOffset;
    /// Unless it is zero, its gauge hangs there, wherever it goes; in units of the interface.
    engine::Vector3 MarkerOffset;
    /// In degrees: each model has a side that shows best who it is.
    float Turn = 0.0f;
    /// How far a hit throws it back, in degrees.
    float Recoil = 16.0f;

    /// Of its outline, while it winds up or a blow would reach it.
    float OutlineIntensity = 7.0f;
    /// Over the whole figure, of who is stronger than others of his kind, or rages. The other two
    /// are those of nights without a moon: of all, and again of the stronger ones. Figures of night
    /// show a color only where it is above 1.
    engine::Color MarkedColor;
    engine::Color MoonlessColor;
    engine::Color MoonlessMarkedColor;
    /// How much of a figure's head the night has taken then.
    float MoonlessAlpha = 0.75f;

    static void Describe(engine::Type<UnitViewConfig>& type);
};

}  // namespace game
