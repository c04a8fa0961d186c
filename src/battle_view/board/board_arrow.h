#pragma once

#include "battle/battle_picture.h"

namespace engine {
class GameObject;
class Transform;
}  // namespace engine

namespace game {

class ClipPanel;

/// Shows on the board's floor where the cursor is. While the player tilts the stick, its pointer
/// turns to whom he would choose.
class BoardArrow {
public:
    void Init(const engine::Ref<engine::Transform>& board);
    /// Once a frame, while the cursor can be moved.
    void Show(const BattlePicture::Cursor& cursor);
    void Hide();

private:
    engine::Ref<ClipPanel> panel_;
    engine::Ref<engine::GameObject> pointer_;
    bool isShown_ = false;
};

}  // namespace game
