#pragma once

#include "battle/scripted_player.h"
#include "battle_view/shown_battle.h"

namespace game {

/// A `ScriptedPlayer` that uses only the mouse. It clicks characters, the action buttons at their
/// feet, and the arrows on the floor. To swap two characters, it drags one of them towards the
/// other.
class PointerPlayer : public ScriptedPlayer {
public:
    using ScriptedPlayer::ScriptedPlayer;

private:
    void Select(const PlayerCharacter& member) override {
        // Click the head: another character may hide everything below it.
        constexpr engine::Vector3 head{0.0f, 0.75f, 0.0f};
        const auto place = ShownBattle::PieceOf(member.Id).position() + head;
        engine::Devices::MovePointer(ShownBattle::PixelOf(place));
        Tap(engine::MouseButton::Left);
    }
    void PressWay(const PlayerCharacter& member, Cell way) override {
        const char* arrow = way.x < 0   ? "Steps/Left"
                            : way.x > 0 ? "Steps/Right"
                            : way.y > 0 ? "Steps/Up"
                                        : "Steps/Down";
        if (ShownBattle::PieceOf(member.Id).Find(arrow)->gameObject()->activeSelf()) {
            return Press(member, arrow);
        }
        Press(member, "Plate/Face");
        const engine::Vector2 length(80.0f * static_cast<float>(way.x),
                                     80.0f * static_cast<float>(way.y));
        const auto face = ShownBattle::PieceOf(member.Id).Find("Plate/Face");
        engine::Devices::MovePointer(ShownBattle::PixelOf(*face) + length);
    }
    void PressAction(const PlayerCharacter& member, int button) override {
        Press(member, button == 0 ? "Plate/First" : "Plate/Second");
    }

    void Press(const PlayerCharacter& member, const char* path) {
        const auto part = ShownBattle::PieceOf(member.Id).Find(path);
        engine::Devices::MovePointer(ShownBattle::PixelOf(*part));
        Tap(engine::MouseButton::Left);
    }
};

}  // namespace game
