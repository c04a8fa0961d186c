#pragma once

#include <array>

#include "engine/math/vector.h"
#include "input/button_state.h"

namespace game {

/// What is printed on a gamepad's buttons.
enum class PadKind : int {
    None = 0,
    /// Stands for the kind of the gamepad that is there.
    Detect = 1,
    /// Also every gamepad that isn't known.
    Letters = 2,
    Shapes = 3,
    /// As `Shapes`, with other pictures on Start and Select.
    ClassicShapes = 4,
    SwappedLetters = 5,
};

/// A stick as the game reads it: outside of the dead zone it points in one of eight ways.
struct StickState {
    engine::Vector2 raw;
    engine::Vector2 direction8;
    engine::Vector2 direction4;
    /// One of the codes 165 to 180, or 0 while it is centred.
    int directionCode = 0;
};

/// The codes 140 to 180. Without a gamepad nothing is pressed and the sticks are centred.
class GamepadInput {
public:
    // How far a stick must be pushed to point somewhere: the product of both, as a share of its
    // way. They hold until somebody sets them anew.

    static float get_DeadZoneRadius();
    static void set_DeadZoneRadius(float radius);
    static void ResetDeadZoneRadius() { set_DeadZoneRadius(0.8f); }
    static float get_DeadZoneScale();
    static void set_DeadZoneScale(float scale);
    static void ResetDeadZoneScale() { set_DeadZoneScale(1.0f); }

    /// Once a frame. The sticks' directions change here alone.
    void Update();

    static bool IsPresent();
    ButtonState GetButtonState(int code) const;
    /// Counts neither the d-pad nor the sticks.
    bool AnyButtonPressed() const;
    /// The player does something with it.
    bool IsActive() const;

    /// By the code of its press; a centred one for other codes.
    const StickState& GetStick(int press) const;

    PadKind GetPadKind() const;
    /// That of the gamepad itself, whatever `GetPadKind` is told to say.
    static PadKind DetectPadKind();
    PadKind get_KindOverride() const { return kindOverride_; }
    void set_KindOverride(PadKind kind) { kindOverride_ = kind; }

private:
    void ProcessStick(StickState& stick, engine::Vector2 value, int firstCode);

    StickState leftStick_;
    StickState rightStick_;
    std::array<ButtonState, 16> derived_ = {};
    PadKind kindOverride_ = PadKind::Detect;
};

}  // namespace game
