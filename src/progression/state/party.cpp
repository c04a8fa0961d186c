#include "progression/state/party.h"

#include <algorithm>

#include "data/game_constants.h"
#include "data/rows/items.h"
#include "progression/state/save_records.h"

namespace game {

bool Party::InitFromIds(const std::array<int, 4>& ids) {
    for (int i = 0; i < 4; ++i) members_[i] = CharacterModel::Create(i, ids[i]);
    return IsComplete();
}

bool Party::LoadFrom(const std::array<CharacterSnapshot, 4>& snapshots) {
    for (int i = 0; i < 4; ++i) {
        members_[i] = CharacterModel::CreateFromSnapshot(i, snapshots[i]);
    }
    return IsComplete();
}

std::array<CharacterSnapshot, 4> Party::Capture() const {
    std::array<CharacterSnapshot, 4> snapshots;
    for (int i = 0; i < 4; ++i) {
        if (members_[i]) snapshots[i] = members_[i]->Capture();
    }
    return snapshots;
}

void Party::RefreshAll() {
    for (auto& member : members_) {
        if (member) member->RefreshLevels();
    }
}

bool Party::IsComplete() const {
    return std::all_of(members_.begin(), members_.end(), [](auto& member) { return !!member; });
}

CharacterModel& Party::GetMember(int position) {
    return GetMemberByIndex(GameConstants::GetListedId(position));
}

int Party::CountInUse(const OwnedEntry& entry) const {
    const int id = entry.GetId();
    int count = 0;
    for (auto& member : members_) {
        if (!member || !id) continue;
        for (auto* worn : {&member->WeaponEntry, &member->ArmourEntry, &member->HandItems[0],
                           &member->HandItems[1], &member->ConsumableItem}) {
            count += worn->GetId() == id;
        }
    }
    return count;
}

float Party::SumPerk(Perk perk) const {
    float sum = 0.0f;
    for (auto& member : members_) {
        if (!member) continue;
        auto armour = ItemStatBlock::Create(member->Armour->id, member->ArmourEntry.Level);
        if (auto* effect = armour->FindEffect(perk)) sum += effect->GetLevelValue();
    }
    return sum;
}

}  // namespace game
