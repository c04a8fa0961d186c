#pragma once

#include "engine/math/vector.h"
#include "engine/object/ref.h"

namespace game {

class PlayerCharacter;

/// What the player does in a battle by keys and gamepad: chooses a character, moves him, and has
/// him act. `CursorMode` tells how the cursor goes.
class BoardCursor {
public:
    /// In the middle of the party.
    void Show();
    /// Once a frame. It waits while another screen reads input.
    void Update();

    engine::Ref<PlayerCharacter> GetCharacterUnderCursor() const;
    /// Who acts when the player asks for an action: whoever is selected, else who stands under the
    /// free cursor.
    engine::Ref<PlayerCharacter> GetActor() const;

    engine::Vector2Int Cell;
    /// It is seen, and can be moved.
    bool Active = false;

private:
    void SteerFreely();
    void SteerCellByCell();
    void MoveSelected();
    void UseActions();
    void UseItems();
    void ShowMarkers();
};

}  // namespace game
