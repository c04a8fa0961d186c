#include "screens/party_shop/party/loadout.h"

#include "progression/state/game_state.h"
#include "progression/state/save_data.h"

namespace game {

const CharacterModel& Loadout::Member() const {
    return GameState::get_Party().GetMember(position_);
}

// The party counts what its members wear. So he tries it on himself: a copy would take things that
// he holds already.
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
