#include "battle_view/board/piece_container.h"

#include "battle/battle.h"
#include "battle/board/board_grid.h"
#include "battle/party/player_character.h"
#include "config/visual_config.h"
#include "core/core_utilities.h"
#include "core/engine_utilities.h"
#include "engine/base/state.h"
#include "engine/canvas/image.h"
#include "input/input_context_gate.h"
#include "progression/tutorial/tutorial_flow.h"
#include "ui/text_label.h"

namespace game {

using engine::Vector2Int;

namespace {

struct Frames {
    bool areVisible = true;
};

bool CanBePressed() { return InputContextGate::IsContextActive(InputContext::Battle); }

bool IsFree(Vector2Int cell, Vector2Int way) {
    if (way.x < 0) return BoardGrid::CanMoveLeft(cell);
    if (way.x > 0) return BoardGrid::CanMoveRight(cell);
    return way.y > 0 ? BoardGrid::CanMoveUp(cell) : BoardGrid::CanMoveDown(cell);
}

}  // namespace

PieceContainer::PieceContainer(const engine::Ref<engine::Transform>& piece, PlayerCharacter& player)
    : player_(player) {
    const auto plate = piece->Find("Plate");
    plate_ = plate->gameObject();
    plateScale_ = plate->localScale();
    actionButtons.Init(plate);
    actionButtons.BindClickHandlers([this](int button) {
        if (CanBePressed()) player_.PressAction(button);
    });
    frame_ = EngineUtilities::FindChildComponent<engine::Image>(plate, "Face");
    frameColor_ = frame_->color();
    face_ = EngineUtilities::FindChildComponent<engine::Image>(plate, "Face/Portrait");
    popup_ = SortedPanel::Require(plate, "Word");
    constexpr int sorry = 9015;
    TextLabel::Find(plate, "Word/Window/Text", TextLabel::titleFont)->SetTextId(sorry);
    popup_->Hide();

    const auto steps = piece->Find("Steps");
    const std::array<std::pair<const char*, Vector2Int>, 4> ways{
        {{"Left", {-1, 0}}, {"Right", {1, 0}}, {"Up", {0, 1}}, {"Down", {0, -1}}}};
    for (size_t i = 0; i < ways.size(); ++i) {
        arrows_[i] = {EngineUtilities::FindChild(steps, ways[i].first), ways[i].second};
    }
}

void PieceContainer::SetPlateVisible(bool isVisible) { plate_->SetActive(isVisible); }

void PieceContainer::SetFace(engine::Ref<engine::Sprite> face) { face_->SetSprite(face); }

void PieceContainer::SetIconColour(const engine::Color& color) {
    face_->SetColor(color);
    actionButtons.SetIconColour(color);
}

void PieceContainer::SetLook(CharacterFigure::Look look) {
    using Look = CharacterFigure::Look;
    const engine::Color color = look == Look::Selected    ? VisualConfig::get_CellHoverColor()
                                : look == Look::PointedAt ? VisualConfig::get_CellFocusColor()
                                : look == Look::Dimmed
                                    ? CoreUtilities::ScaleColor(frameColor_, 0.5f)
                                    : frameColor_;
    frame_->SetColor(color);
    actionButtons.SetBackground(color);
}

void PieceContainer::Refresh() {
    const bool isActor = Battle::Current()->cursor.GetActor().Get() == &player_;
    actionButtons.SetInFront(isActor);
    // That of others waits to be chosen.
    constexpr float ofOthers = 0.8f;
    plate_->transform()->SetLocalScale(plateScale_ * (isActor ? 1.0f : ofOthers));
    RefreshDirections();
    frame_->SetEnabled(GetFramesVisible());
    popup_->Update();
}

bool PieceContainer::GetFramesVisible() { return engine::State<Frames>().areVisible; }
void PieceContainer::SetFramesVisible(bool areVisible) {
    engine::State<Frames>().areVisible = areVisible;
}

void PieceContainer::RefreshDirections() {
    const bool isReady = player_.IsSelected() && player_.CanMove() && !TutorialFlow::IsMoveLocked();
    const auto next = player_.GetNextStep();
    for (auto& [object, way] : arrows_) {
        const bool isShown = next ? *next == way : isReady && IsFree(player_.Cell, way);
        EngineUtilities::SetActiveIfChanged(object, isShown);
    }
}

}  // namespace game
