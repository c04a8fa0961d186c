#include "screens/party_shop/party/equipment_sub_panel.h"

#include "audio/audio_manager.h"
#include "audio/sound_bank.h"
#include "progression/state/game_state.h"
#include "progression/state/save_records.h"
#include "screens/party_shop/party/loadout.h"
#include "ui/text_label.h"

namespace game {

namespace {

struct Place {
    const char* window;
    int titleId;
    ItemCategory category;
    int ViewSettings::*sortMode;
    int sheetParts;
    void (*wear)(CharacterModel& member, const OwnedEntry& item);
};

const Place& Find(EquipmentPlace place) {
    using Settings = ViewSettings;
    using Sheet = MemberSheet;
    static constexpr std::array<Place, 4> places{{
        {"ArmourList", 5414, ItemCategory::Armour, &Settings::armourSortMode,
         Sheet::Stats | Sheet::Armour,
         [](auto& member, auto& item) { member.SetArmour(item.GetArmourId()); }},
        {"WeaponList", 5411, ItemCategory::Weapon, &Settings::weaponSortMode,
         Sheet::Stats | Sheet::Weapon,
         [](auto& member, auto& item) { member.SetWeapon(item.GetWeaponId()); }},
        {"SecondHandList", 5413, ItemCategory::HandItem, &Settings::handItemSortMode,
         Sheet::Stats | Sheet::Hands,
         [](auto& member, auto& item) { member.SetHandItem(1, item.GetId()); }},
        {"FirstHandList", 5412, ItemCategory::HandItem, &Settings::handItemSortMode,
         Sheet::Stats | Sheet::Hands,
         [](auto& member, auto& item) { member.SetHandItem(0, item.GetId()); }},
    }};
    return places.at(static_cast<size_t>(place));
}

bool IsFree(const OwnedEntry& item) { return item.IsEmpty() || item.GetFreeCount() > 0; }

/// Returns a function that gives the item to a character. The function refers to `item`, so `item`
/// must outlive the function.
auto Wear(EquipmentPlace place, const OwnedEntry& item) {
    return [&item, wear = Find(place).wear](CharacterModel& member) { wear(member, item); };
}

}  // namespace

bool EquipmentSubPanel::Init(const engine::Ref<engine::Transform>& parent) {
    const Place& place = Find(place_);
    if (!SelectionSubPanel::Init(parent, place.window, place.titleId)) return false;
    current_.Init(window_, "Current", place.sheetParts);
    candidate_.Init(window_, "Candidate", place.sheetParts);
    return window_.HasAllParts();
}

std::vector<CandidateEntry> EquipmentSubPanel::ListCandidates() const {
    const bool isHand = place_ == EquipmentPlace::FirstHand || place_ == EquipmentPlace::SecondHand;
    const int hand = place_ == EquipmentPlace::SecondHand;
    std::vector<CandidateEntry> entries;
    if (isHand) entries.emplace_back();
    for (const OwnedEntry* item : GameState::get_Inventory().GetAll()) {
        if (item->Count < 1 || item->GetCategory() != Find(place_).category) continue;
        if (!isHand || loadout_.Member().AllowsHandItem(hand, *item)) entries.push_back({*item});
    }
    return entries;
}

int& EquipmentSubPanel::StoredSortMode() const {
    return GameState::get_ViewSettings().*Find(place_).sortMode;
}

void EquipmentSubPanel::OnEntrySelected(const CandidateEntry& entry) {
    constexpr int alreadyInUse = 5415;
    title_->SetTextId(IsFree(entry.Owned) ? Find(place_).titleId : alreadyInUse);
    const CharacterModel& member = loadout_.Member();
    current_.Fill(member, member);
    candidate_.Fill(loadout_.Preview(Wear(place_, entry.Owned)), member);
}

void EquipmentSubPanel::OnEntryConfirmed(const CandidateEntry* entry) {
    if (entry) {
        const OwnedEntry& item = entry->Owned;
        if (!IsFree(item)) {
            AudioManager::PlaySfx(SoundBank::get_BuzzerSfx());
            return;
        }
        loadout_.Apply(Wear(place_, item));
        AudioManager::PlaySfx(SoundBank::get_SaveSfx());
    }
    Close();
}

}  // namespace game
