#include "battle/board/board_cursor.h"

#include "audio/audio_manager.h"
#include "audio/sound_bank.h"
#include "battle/actions/item_use_action.h"
#include "battle/battle.h"
#include "battle/board/board_grid.h"
#include "battle/party/character_figure.h"
#include "battle/party/player_character.h"
#include "battle/party/player_roster.h"
#include "config/balance_config.h"
#include "input/input_actions.h"
#include "input/input_context_gate.h"

namespace game {

namespace {

using Cell = engine::Vector2Int;

Cell ClampToParty(Cell cell) { return BoardGrid::Clamp(cell, BoardGrid::GetSideBounds(true)); }

}  // namespace

void BoardCursor::Show() {
    Active = true;
    Cell = {0, -1};
}

void BoardCursor::Update() {
    if (!InputContextGate::IsContextActive(InputContext::Battle)) return;
    if (InputActions::GetMode() == CursorMode::Free) {
        SteerFreely();
    } else {
        SteerCellByCell();
    }
    ShowMarkers();
    MoveSelected();
    UseActions();
    UseItems();
}

engine::Ref<PlayerCharacter> BoardCursor::GetCharacterUnderCursor() const {
    for (auto& player : PlayerRoster::Instance()->GetLivingPlayers()) {
        if (player->Cell == Cell) return player;
    }
    return nullptr;
}

engine::Ref<PlayerCharacter> BoardCursor::GetActor() const {
    if (auto selected = PlayerRoster::Instance()->GetSelected()) return selected;
    return Active && InputActions::GetMode() == CursorMode::Free ? GetCharacterUnderCursor()
                                                                 : nullptr;
}

void BoardCursor::SteerFreely() {
    auto& roster = *PlayerRoster::Instance();
    GamepadInput::set_DeadZoneRadius(0.5f);
    if (auto selected = roster.GetSelected()) {
        Cell = selected->Cell;
        if (InputActions::IsConfirmPressed()) roster.ClearSelection();
    } else {
        Cell = ClampToParty(Cell + InputActions::GetFreeCursorStep());
        auto character = GetCharacterUnderCursor();
        if (character && InputActions::IsConfirmPressed()) roster.SetSelected(character->Id);
    }
    Active = roster.SelectedId() == 0;
}

void BoardCursor::SteerCellByCell() {
    auto& roster = *PlayerRoster::Instance();
    Active = true;
    const auto step = InputActions::GetCursorStep();
    if (step != engine::Vector2Int{}) {
        Cell = ClampToParty(Cell + step);
        roster.ClearSelection();
        if (auto character = GetCharacterUnderCursor()) roster.SetSelected(character->Id);
    }
    if (auto selected = roster.GetSelected()) Cell = selected->Cell;
}

void BoardCursor::MoveSelected() {
    auto selected = PlayerRoster::Instance()->GetSelected();
    const auto step = InputActions::GetBoardStep();
    if (!selected || step == engine::Vector2Int{}) return;
    const bool isTooDark = Battle::Current()->gauge.GetStep().BlocksMovement;
    if (isTooDark || selected->IsStunned()) AudioManager::PlaySfx(SoundBank::get_BuzzerSfx());
    selected->Move(step);
}

void BoardCursor::UseActions() {
    const auto character = GetActor();
    if (!character) return;
    for (int button : {0, 1}) {
        if (!InputActions::IsActionButtonPressed(button)) continue;
        if (character->CanAct()) {
            character->UseAction(button);
            continue;
        }
        // Play the buzzer only if the character is stunned. If he is casting, cooling down or
        // moving, he will be ready again soon.
        if (character->IsStunned()) AudioManager::PlaySfx(SoundBank::get_BuzzerSfx());
        if (character->Actions[button]) character->Figure().ShowPress(button, false);
    }
}

void BoardCursor::UseItems() {
    if (InputActions::IsBattleItemPressed()) PlayerRoster::Instance()->ItemUse().ConsumeOne();
    if (InputActions::IsGaugeRefillPressed()) Battle::Current()->UseGaugeRefill();
}

void BoardCursor::ShowMarkers() {
    BattlePicture::Cursor cursor;
    cursor.cell = Cell;
    cursor.isShown = Active;
    const int pending = InputActions::GetPendingMember();
    if (auto target = PlayerRoster::Instance()->GetByIndex(pending, true)) {
        cursor.isLinkShown = true;
        cursor.linkFrom = Cell;
        cursor.linkTo = target->Cell;
    }
    Battle::Current()->Picture().ShowCursor(cursor);
}

}  // namespace game
