#include "screens/menus/unlock_list_window.h"

#include "assets/asset_registry.h"
#include "data/data_queries.h"
#include "data/formatted_texts.h"
#include "data/rows/run_map.h"
#include "engine/canvas/image.h"
#include "input/input_context_gate.h"
#include "progression/state/game_state.h"
#include "progression/state/save_records.h"
#include "ui/text_label.h"
#include "ui/ui_row_widget.h"

namespace game {

namespace {

constexpr int setOut = 5201;

/// That of a row; the first steps have none.
const ModeRow* FindStage(int row) {
    return DataQueries::FindModeByPair(row + 1, GameState::get_PlayMode());
}

}  // namespace

bool UnlockListWindow::Init(const engine::Ref<engine::Transform>& parent) {
    if (!window_.Init(parent, "Stages")) return false;
    window_.FindLabel("Title", TextLabel::titleFont, setOut);
    std::vector<engine::Ref<UiRowWidget>> widgets;
    for (auto& row : rows_) {
        const std::string path = "Stage" + std::to_string(widgets.size() + 1);
        widgets.push_back(window_.FindRow(path));
        row.name = window_.FindLabel(path + "/Name", TextLabel::titleFont);
        row.about = window_.FindLabel(path + "/Text", TextLabel::textFont);
        row.fire = window_.FindComponent<engine::Image>(path + "/Icon");
    }
    cursor_.Init(std::move(widgets));
    window_.UseCursor(cursor_);
    // Whoever has opened it closes it.
    cursor_.onCancel = nullptr;
    cursor_.onConfirm = [this] {
        const ModeRow* stage = FindStage(cursor_.Selected());
        const auto question = UnlockNestedText(stage->nameTextId);
        if (hasLookedRound_) return question_.Show(question, {.verb = setOut});
        // The press may have been meant for the talk before he came home.
        constexpr int justCameHome = 5305;
        question_.Show(JoinedText({LocalizedText(justCameHome), question}, "\n"),
                       {.verb = setOut, .first = ChoiceDialog::refuse});
    };
    question_.letsClicksThrough = true;
    return window_.HasAllParts() && question_.Init(parent);
}

void UnlockListWindow::Refresh() {
    constexpr int burnsAgain = 5304;
    constexpr int firstAbout = 5301;
    auto& unlocks = GameState::get_UnlockStore();
    const int last = unlocks.GetUnlockTier(GameState::get_PlayMode());
    for (int i = 0; i < static_cast<int>(rows_.size()); ++i) {
        const ModeRow* stage = FindStage(i);
        const auto& widget = cursor_.Items()[i];
        widget->SetActive(stage && i < last);
        widget->SetEnabled(stage && i < last && unlocks.CanUnlock(stage->id));
        if (!stage) continue;
        const bool isCleared = unlocks.IsCleared(stage->id);
        rows_[i].name->SetTextId(stage->nameTextId);
        rows_[i].about->SetTextId(isCleared ? burnsAgain : firstAbout + i);
        rows_[i].fire->SetSprite(AssetRegistry::GetAsset(isCleared ? "light" : "beacon"));
    }
}

void UnlockListWindow::Open() {
    if (window_.panel.IsOpeningOrOpen()) return;
    Refresh();
    const int last = GameState::get_ViewSettings().lastStage - 1;
    const int selected = cursor_.HasNoSelection() ? last : cursor_.Selected();
    window_.Open();
    cursor_.Select(selected, true);
}

void UnlockListWindow::Close() {
    hasLookedRound_ |= window_.IsVisible();
    window_.Close();
    question_.Close();
}

void UnlockListWindow::SetOut() {
    const ModeRow* stage = FindStage(cursor_.Selected());
    GameState::get_ViewSettings().SetLastStage(stage->kind);
    if (onSetOut) onSetOut(stage->id);
}

void UnlockListWindow::Update() {
    const bool hasInput = InputContextGate::IsContextActive(InputContext::Windows);
    const bool isAsking = question_.IsVisible();
    if (question_.Listen(hasInput)) SetOut();
    window_.Update(hasInput && !isAsking);
}

}  // namespace game
