#pragma once

#include <array>
#include <optional>

#include "battle/party/character_figure.h"
#include "battle_view/board/action_button_table.h"
#include "ui/sorted_panel.h"

namespace engine {
class SpriteRenderer;
}

namespace game {

class PlayerCharacter;

/// What stands about a character's piece on the board: his face between his two actions, which can
/// be pressed while the battle reads input, arrows on the free cells next to him while he is
/// chosen, and a word when he has struck a friend.
class PieceContainer {
public:
    /// `piece` has the children `Plate` and `Steps`.
    PieceContainer(const engine::Ref<engine::Transform>& piece, PlayerCharacter& player);

    ActionButtonTable actionButtons;
    /// His face and his actions; in a fight they are there.
    void SetPlateVisible(bool isVisible);

    void SetFace(engine::Ref<engine::Sprite> face);
    /// Of his face and his actions: dark when he is down.
    void SetIconColour(const engine::Color& color);
    void SetLook(CharacterFigure::Look look);
    /// Once a frame.
    void Refresh();
    void ShowFriendHit() { popup_->Open(); }

    // The rings round all faces: a picture may do without.

    static bool GetFramesVisible();
    static void SetFramesVisible(bool areVisible);

private:
    struct Arrow {
        /// All of it can be clicked.
        engine::Ref<engine::GameObject> cell;
        engine::Ref<engine::SpriteRenderer> sign;
    };

    void RefreshDirections();

    PlayerCharacter& player_;
    engine::Ref<engine::GameObject> plate_;
    engine::Vector3 plateScale_;
    engine::Ref<engine::Image> frame_;
    engine::Color frameColor_;
    engine::Ref<engine::Image> face_;
    std::array<Arrow, 4> arrows_;
    std::optional<SortedPanel> popup_;
};

}  // namespace game
