#include "showcase/party_showcase.h"

#include "audio/sfx_request_queue.h"
#include "config/visual_config.h"
#include "core/core_utilities.h"
#include "data/data_tables.h"
#include "data/rows/items.h"
#include "input/input_actions.h"
#include "input/input_context_gate.h"
#include "progression/state/game_state.h"
#include "showcase/sample_windows.h"
#include "ui/glyph_text.h"
#include "ui/text_label.h"
#include "ui/ui_row_widget.h"

namespace game {

using engine::Ref;

namespace {

/// Five of everything, at all levels.
void StartRichGame() {
    GameState::NewGame(0);
    auto& home = GameState::get_Inventory();
    int number = 0;
    for (auto& row : DataTables::GetAllItems()) {
        if (row.id == 0 || row.id == 340000) continue;
        OwnedEntry& entry = home.GetOrCreate(row.id);
        entry.AddCount(5 - entry.Count);
        entry.LevelUp(number++ % OwnedEntry::maxLevel);
        entry.Time = number;
    }
    GameState::get_Party().RefreshAll();
    GameState::get_Wallet().AddMoney(4200);
    GameState::get_UnlockStore().AddClear(910100);
}

}  // namespace

void PartyShowcase::Describe(engine::Type<PartyShowcase>& type) {
    type.Base<Behaviour>();
    type.OnStart(&PartyShowcase::Start);
    type.OnUpdate(&PartyShowcase::Update);
    type.OnDestroy(&PartyShowcase::OnDestroy);
}

void PartyShowcase::Start() {
    if (Localization::Current() == GameLanguage::Current) Localization::InitFromSystem();
    StartRichGame();
    StartMenu();
    const Ref<engine::Transform> parent = transform();
    wallet_.Init(parent);
    notice_.Init(parent);
    stages_.Init(parent);
    party_.Init(parent);

    auto& answers = InputContextGate::Answers();
    answers.isHubReady = [] { return true; };
    answers.isNoticeOpen = [this] { return notice_.IsVisible(); };
    answers.isNameEntryOpen = [this] { return party_.IsNameEntryBusy(); };
    wallet_.Open();
    Show(Party);
}

void PartyShowcase::OnDestroy() {
    auto& answers = InputContextGate::Answers();
    answers.isHubReady = answers.isNoticeOpen = answers.isNameEntryOpen = {};
}

void PartyShowcase::StartMenu() {
    constexpr int firstText = 5201;
    for (int tab = 0; tab < tabCount; ++tab) {
        const std::string path = "Menu/Items/Item" + std::to_string(tab + 1);
        TextLabel::Find(transform(), path, TextLabel::titleFont)->SetTextId(firstText + tab);
        items_[tab] = UiRowWidget::CreateAtPath(transform(), path);
    }
    flame_ = transform()->Find("Menu/Flame");
    TextLabel::Find(transform(), "Menu/Hints", TextLabel::textFont)->SetText(GlyphText(2040));
}

void PartyShowcase::FollowMenu() {
    const auto isPressed = [](int action) { return InputActions::GetBinding(action).IsPressed(); };
    const bool back = isPressed(InputAction::PreviousPage);
    if (back || isPressed(InputAction::NextPage)) {
        Show(CoreUtilities::StepWrap(tab_, back, 0, tabCount));
    }
    if (isPressed(InputAction::ToggleUi)) SettingsWindow::StepLanguage(1);
    if (isPressed(InputAction::Inventory)) notice_.Open();
    for (int tab = 0; tab < tabCount; ++tab) {
        if (items_[tab]->WasPressedThisFrame()) Show(tab);
    }
}

void PartyShowcase::Show(int tab) {
    if (std::exchange(tab_, tab) == tab) return;
    const float height = flame_->localPosition().y;
    flame_->SetLocalPosition({items_[tab]->transform()->localPosition().x, height, 0.0f});
    tab == SetOut ? stages_.Open() : stages_.Close();
    tab == Party ? party_.Open() : party_.Close();
}

void PartyShowcase::Update() {
    if (InputContextGate::IsContextActive(InputContext::Windows)) FollowMenu();
    wallet_.Update();
    notice_.Update();
    stages_.Update();
    party_.Update();
    SfxRequestQueue::Tick();
}

}  // namespace game
