#pragma once

#include "screens/party_shop/party/member_sheet.h"
#include "screens/party_shop/shared/selection_sub_panel.h"

namespace game {

class Loadout;

/// The four slots for a character's equipment.
enum class EquipmentPlace { Armour, Weapon, SecondHand, FirstHand };

/// Lets the player choose the item for one equipment slot of a character. Next to the list of
/// items, two sheets compare the character's current stats with those that he would have with the
/// selected item. The title says if all pieces of that item are already in use.
class EquipmentSubPanel : public SelectionSubPanel {
public:
    EquipmentSubPanel(EquipmentPlace place, Loadout& loadout) : place_(place), loadout_(loadout) {}

    bool Init(const engine::Ref<engine::Transform>& parent);

private:
    std::vector<CandidateEntry> ListCandidates() const override;
    int& StoredSortMode() const override;
    void OnEntrySelected(const CandidateEntry& entry) override;
    void OnEntryConfirmed(const CandidateEntry* entry) override;

    const EquipmentPlace place_;
    Loadout& loadout_;
    MemberSheet current_;
    MemberSheet candidate_;
};

}  // namespace game
