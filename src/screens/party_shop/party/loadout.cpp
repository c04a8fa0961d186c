#include "screens/party_shop/party/loadout.h"

#include "progression/state/game_state.h"
#include "progression/state/save_data.h"

namespace game {

const CharacterModel& Loadout::Member() const {
    return GameState::get_Party().GetMember(position_);
}

// Changes the party's own character, copies the result, and then undoes the change. Changing a copy
// wouldn't work: its items don't count as in use. If new armour replaced the items in both hands,
// both hands could get the same piece.
CharacterModel Loadout::Preview(const Change& change) const {
    CharacterModel& member = GameState::get_Party().GetMember(position_);
    CharacterModel result = member;
    std::swap(member, result);
    change(member);
    std::swap(member, result);
    return result;
}

void Loadout::Apply(const Change& change) {
    change(GameState::get_Party().GetMember(position_));
    if (onChange) onChange();
    SaveData::Save();
}

}  // namespace game
