#include "screens/menus/save_slot_panel.h"

#include "assets/asset_registry.h"
#include "audio/audio_manager.h"
#include "audio/sound_bank.h"
#include "config/visual_config.h"
#include "data/data_queries.h"
#include "data/data_tables.h"
#include "data/formatted_texts.h"
#include "data/game_constants.h"
#include "data/rows/items.h"
#include "data/rows/kinds.h"
#include "data/rows/run_map.h"
#include "engine/base/format.h"
#include "engine/canvas/image.h"
#include "progression/items/owned_entry.h"
#include "progression/state/save_data.h"
#include "progression/state/unlock_flags.h"
#include "screens/menus/play_mode_panel.h"
#include "ui/text_label.h"
#include "ui/ui_row_widget.h"

namespace game {

namespace {

struct FileText {
    static constexpr int newGame = 1110;
    static constexpr int load = 1120;
    static constexpr int replace = 1220;
    static constexpr int deleteForever = 1221;
    static constexpr int whereToKeep = 1222;
    static constexpr int remove = 1232;
    static constexpr int empty = 1233;
    static constexpr int played = 1234;
};

/// Returns the furthest stage that the saved game has unlocked.
const ModeRow& GetLastStage(const SaveSlot& game) {
    UnlockFlags unlocks;
    unlocks.LoadFrom(game.unlocks);
    const int playMode = GameConstants::ClampPlayMode(game.playMode);
    return *DataTables::GetMode(
        GameConstants::GetUnlockId(unlocks.GetUnlockTier(playMode), playMode));
}

}  // namespace

bool SaveSlotPanel::Init(const engine::Ref<engine::Transform>& parent) {
    if (!window_.Init(parent, "Files")) return false;
    title_ = window_.FindLabel("Title", TextLabel::titleFont);
    where_ = window_.FindLabel("Where", TextLabel::textFont, FileText::whereToKeep);
    std::vector<engine::Ref<UiRowWidget>> items;
    for (int slot = 0; slot < SaveDocument::slotCount; ++slot) {
        const std::string path = "File" + std::to_string(slot + 1);
        items.push_back(window_.FindRow(path));
        items.push_back(window_.FindRow(path + "/Delete"));
        window_.FindLabel(path + "/Delete/Label", TextLabel::textFont, FileText::remove);
        FindRow(slot);
    }
    cursor_.Init(std::move(items), 2, SaveDocument::slotCount);
    window_.UseCursor(cursor_);
    cursor_.confirmSound = nullptr;
    cursor_.onConfirm = [this] { Confirm(); };
    return question_.Init(parent) && window_.HasAllParts();
}

void SaveSlotPanel::FindRow(int slot) {
    const std::string path = "File" + std::to_string(slot + 1) + "/";
    const auto find = [&](const char* name) {
        return window_.FindLabel(path + "Content/" + name, TextLabel::textFont);
    };
    Row& row = rows_[slot];
    row = {.content = window_.FindChild(path + "Content"),
           .empty = window_.FindChild(path + "Empty"),
           .date = find("Date"),
           .time = find("Time"),
           .place = find("Place"),
           .played = find("Played"),
           .mode = find("Mode"),
           .members = {}};
    window_.FindLabel(path + "Empty", TextLabel::textFont, FileText::empty);
    for (size_t i = 0; i < row.members.size(); ++i) {
        const std::string member = engine::Format("{0}Content/Member{1}/", path, i + 1);
        row.members[i] = {.face = window_.FindComponent<engine::Image>(member + "Face"),
                          .hands = {window_.FindComponent<engine::Image>(member + "First"),
                                    window_.FindComponent<engine::Image>(member + "Second")},
                          .both = window_.FindChild(member + "Both")};
    }
}

void SaveSlotPanel::Open(Purpose purpose) {
    purpose_ = purpose;
    title_->SetTextId(purpose == Purpose::Load ? FileText::load : FileText::newGame);
    where_->SetActive(purpose == Purpose::NewGame);
    for (int slot = 0; slot < SaveDocument::slotCount; ++slot) FillRow(slot);
    window_.Open();
}

void SaveSlotPanel::FillRow(int slot) {
    const SaveSlot& game = SaveData::Current().slots[slot];
    const Row& row = rows_[slot];
    row.content->SetActive(game.used);
    row.empty->SetActive(!game.used);
    const auto& deletion = cursor_.Items()[slot * 2 + 1];
    const bool canDelete = game.used && purpose_ == Purpose::Load;
    deletion->SetActive(canDelete);
    deletion->SetEnabled(canDelete);
    if (!game.used) return;

    const auto savedAt = [slot] { return SaveData::Current().slots[slot].saveTime; };
    row.date->SetText(SavedTimeText(savedAt));
    row.time->SetText(SavedTimeAltText(savedAt));
    UnlockFlags unlocks;
    unlocks.LoadFrom(game.unlocks);
    row.place->SetTextId(GetLastStage(game).nameTextId);
    const int minutes = unlocks.GetMinuteOfHour();
    const std::string played =
        engine::Format("{0}:{1}{2}", unlocks.GetHours(), minutes / 10, minutes % 10);
    row.played->SetText(FilledText(FileText::played, {{"time", LiteralText(played)}}));
    const int playMode = GameConstants::ClampPlayMode(game.playMode);
    row.mode->SetTextId(PlayModePanel::GetNameText(playMode));
    if (playMode == PlayMode::UnderNoMoon) {
        row.mode->SetColor(VisualConfig::get_TitleHighlightColor());
    } else {
        row.mode->RestoreColor();
    }
    for (int place = 0; place < 4; ++place) {
        FillMember(row.members[place], game.characters[GameConstants::GetListedId(place)]);
    }
}

void SaveSlotPanel::FillMember(const Member& member, const CharacterSnapshot& saved) {
    const auto* look = DataTables::FindAppearance(saved.portraitId);
    member.face->SetSprite(look ? AssetRegistry::GetAsset(look->portraitKey) : nullptr);
    for (size_t i = 0; i < member.hands.size(); ++i) {
        const OwnedEntry item(saved.handItems[i]);
        DataQueries::ApplyIcon(item.Row, member.hands[i]);
        member.hands[i]->gameObject()->SetActive(!item.IsEmpty());
    }
    member.both->SetActive(OwnedEntry(saved.handItems[0]).IsTwoHanded());
}

void SaveSlotPanel::Confirm() {
    if (cursor_.HasNoSelection()) return;
    const SaveSlot& game = SaveData::Current().slots[SelectedSlot()];
    if (purpose_ == Purpose::Load && !game.used) {
        AudioManager::PlaySfx(SoundBank::get_BuzzerSfx());
        return;
    }
    AudioManager::PlaySfx(SoundBank::get_DecideSfx());
    if (IsDeleteSelected()) {
        question_.ShowTextId(FileText::deleteForever, {.heading = GetLastStage(game).nameTextId,
                                                       .verb = FileText::remove,
                                                       .first = ChoiceDialog::refuse});
    } else if (purpose_ == Purpose::NewGame && game.used) {
        question_.ShowTextId(FileText::replace, {.heading = GetLastStage(game).nameTextId,
                                                 .first = ChoiceDialog::refuse});
    } else {
        Decide();
    }
}

void SaveSlotPanel::Decide() {
    if (IsDeleteSelected()) {
        SaveData::DeleteSlot(SelectedSlot());
        FillRow(SelectedSlot());
        cursor_.Select(SelectedSlot() * 2, false);
    } else {
        window_.Close();
        onChoose(SelectedSlot());
    }
}

void SaveSlotPanel::Update(bool hasInput) {
    const bool isAsking = question_.IsVisible();
    if (question_.Listen(hasInput)) Decide();
    window_.Update(hasInput && !isAsking);
}

}  // namespace game
