#pragma once

#include <array>
#include <vector>

#include "engine/object/behaviour.h"
#include "input/input_action.h"
#include "showcase/overview_tile.h"

namespace engine {
class RichText;
}

namespace game {

/// Shows what all codes and all actions do. An action that is clicked takes the next key or button
/// that is pressed.
class InputOverview : public engine::Behaviour {
public:
    /// Each has a text Name below it, that of an action also a text Keys.
    engine::Ref<engine::GameObject> codeTile;
    engine::Ref<engine::GameObject> actionTile;

    // Where the tiles go, row by row from the upper left corner.

    engine::Ref<engine::Transform> keyboard;
    engine::Ref<engine::Transform> mouse;
    engine::Ref<engine::Transform> gamepad;
    engine::Ref<engine::Transform> actions;

    engine::Ref<engine::RichText> message;
    engine::Ref<engine::RichText> device;

    static void Describe(engine::Type<InputOverview>& type);

private:
    struct CodeTile {
        int code;
        OverviewTile tile;
    };

    void Start();
    void AddCodes(const engine::Ref<engine::Transform>& parent, int first, int last);
    void AddAction(int action);
    void ShowKeys();

    void Update();
    void Rebind(int action);

    std::vector<CodeTile> codeTiles_;
    std::array<OverviewTile, InputAction::count> actionTiles_;
    /// The one that was clicked, or -1.
    int chosen_ = -1;
};

}  // namespace game
