#pragma once

#include "battle/battle_picture.h"

namespace engine {
class GameObject;
class Transform;
}  // namespace engine

namespace game {

class ClipPanel;

/// Shows the cursor on the floor of the board. While the player tilts the gamepad's stick, an arrow
/// points from the cursor to the character who will be selected when the stick is released.
class BoardArrow {
public:
    void Init(const engine::Ref<engine::Transform>& board);
    /// Updates the cursor and the arrow. Hides both if neither `cursor.isShown` nor
    /// `cursor.isLinkShown` is set.
    void Show(const BattlePicture::Cursor& cursor);
    void Hide();

private:
    engine::Ref<ClipPanel> panel_;
    engine::Ref<engine::GameObject> pointer_;
    bool isShown_ = false;
};

}  // namespace game
