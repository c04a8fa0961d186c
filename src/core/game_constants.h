#pragma once

#include <array>
#include <string>

#include "engine/math/color.h"
#include "engine/math/vector.h"

namespace game {

/// What ids and codes stand for, wherever several rooms need to know.
class GameConstants {
public:
    /// The order in which the screen shows the members of the party, by their index.
    static constexpr std::array<int, 4> ListedIds{0, 1, 2, 3};
    /// Turns units of the interface into those of the world.
    static constexpr engine::Vector3 WorldUiScale{0.025f, 0.025f, 0.025f};
    /// Turns to the other side, in degrees.
    static constexpr engine::Vector3 FlipRotation{0.0f, 180.0f, 0.0f};
    static int UiLayer();

    /// Characters count from 1, the places of the party from 0.
    static int PlayerSlotIndex(int character) { return character - 1; }
    static int GetListedId(int place) { return ListedIds.at(place); }
    /// The place on the screen; -1 when no member has this index.
    static int IndexOfListedId(int index);

    /// The icon of an area pattern.
    static std::string GetKeyForId(int pattern);
    /// Of numbers on the board.
    static const engine::Color& GetKindColor(int kind);
    /// The stage with this number, from 0 to 3, for the play mode 0, 1 or 2; otherwise 0.
    static int GetUnlockId(int number, int mode);

    // Of an item's sub-kind.

    /// Hand items that leave the other hand free.
    static bool IsCategorySetC(int subKind);
    /// Hand items that take both hands.
    static bool IsDefaultGearCode(int subKind);
    /// Hand items that physical power makes stronger.
    static bool IsCategory10Or11(int subKind) { return subKind == 10 || subKind == 11; }
    /// Those that magical power makes stronger.
    static bool IsCategory20Or21(int subKind) { return subKind == 20 || subKind == 21; }
    static bool IsCategory50(int subKind) { return subKind == 50; }
    static bool IsCategory70(int subKind) { return subKind == 70; }
};

}  // namespace game
