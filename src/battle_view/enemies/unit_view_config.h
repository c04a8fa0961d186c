#pragma once

#include <array>
#include <string>

#include "engine/math/color.h"
#include "engine/math/curve.h"
#include "engine/math/vector.h"
#include "engine/object/asset.h"

namespace game {

/// Look and movement of an enemy model. Each model has a file in `content/data/units`, which is
/// listed in `VisualConfig`.
class UnitViewConfig : public engine::ScriptableObject {
public:
    UnitViewConfig();

    // States of the model's animator. When the clip of a state ends, the game plays `Idle`, except
    // after `WindUp` (the unit casts) and `Death`. The clips of `Idle` and `Held` (the unit can't
    // act) must loop.

    std::string Idle = "idle";
    std::string Held = "held";
    std::string WindUp = "windup";
    std::string Hit = "hit";
    std::string Death = "death";
    /// Played when a boss has ended his first or his second phase.
    std::string Stagger = "stagger";
    /// Played when a unit becomes enraged, which a boss does at the end of his third phase.
    std::string Rage = "rage";

    /// Animator states for attacks and other actions. `ActionRow::animation` selects one: 11 to 13
    /// are the elements of `Light`, 21 to 24 those of `Heavy`, and 31 to 33 those of `Help`. The
    /// action takes effect `ActionRow::leadTime` seconds after the start of the state.
    std::array<std::string, 3> Light{"jab", "sweep", "stomp"};
    std::array<std::string, 4> Heavy{"slam", "slam", "slam", "slam"};
    std::array<std::string, 3> Help{"call", "call", "call"};
    /// Returns the state for a value of `ActionRow::animation`, or an empty string if no state
    /// belongs to this number.
    const std::string& GetActionState(int animation) const;

    /// Animator state and speed curve for a move to another cell.
    struct Step {
        std::string State;
        /// Maps the elapsed fraction of the move's duration to the covered fraction of the
        /// distance.
        engine::AnimationCurve Curve;

        static void Describe(engine::Type<Step>& type);
    };
    /// Moves to the left, to the right, towards the party, and away from the party.
    std::array<Step, 4> Steps;
    /// Base value of the unit's stat `StatChannel::Speed`, in percent of the normal speed.
    int SpeedPercent = 100;

    // Asset keys of sounds; empty for none.

    std::string StepSound;
    std::string HitSound;
    std::string DeathSound;
    std::string RageSound;
    /// Seconds from the start of the state `Rage` until its sound.
    float RageSoundDelay = 0.0f;

    /// Offset of the model from the centre of the unit's cells, in world units.
    engine::Vector3 ModelOffset;
    engine::Vector3 ModelScale = engine::Vector3::one;
    /// Offset from the middle of the figure to the effects of hits, healing and status effects, in
    /// world units.
    engine::Vector3 EffectAnchorOffset;
    /// Fixed position of the root of the unit's gauge, in canvas units. If it is zero, a small
    /// gauge follows the unit.
    engine::Vector3 MarkerOffset;
    /// Rotation about the vertical axis in degrees, so that the camera sees the model's best side.
    float Turn = 0.0f;
    /// Degrees by which a hit tilts the figure back.
    float Recoil = 16.0f;

    /// Brightness of the glowing outline; 0 for none. The outline is visible during a cast and when
    /// the player's next action would hit the unit.
    float OutlineIntensity = 7.0f;
    /// Tint of this model for units that are enraged, and for stronger variants of a unit. All
    /// tints are multiplied with the model's own colours, so dark models need values above 1.
    engine::Color MarkedColor;
    /// Tints for the play mode `UnderNoMoon`: `MoonlessMarkedColor` replaces `MarkedColor`, and
    /// `MoonlessColor` is for all other units.
    engine::Color MoonlessColor;
    engine::Color MoonlessMarkedColor;
    /// Opacity of the accent colour in the play mode `UnderNoMoon`, from 0 to 1. This colour covers
    /// the upper part of the figure, and is invisible in other modes.
    float MoonlessAlpha = 0.75f;

    static void Describe(engine::Type<UnitViewConfig>& type);
};

}  // namespace game
