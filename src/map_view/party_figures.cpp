#include "map_view/party_figures.h"

#include "battle/party/player_character.h"
#include "battle/party/player_roster.h"
#include "core/engine_utilities.h"
#include "engine/animation/animator.h"
#include "engine/object/describe.h"

namespace game {

void PartyFigures::Describe(engine::Type<PartyFigures>& type) {
    type.Base<Behaviour>();
    type.OnEnable(&PartyFigures::OnEnable);
    type.OnUpdate(&PartyFigures::Update);
}

// Check only here who has joined the party: characters join only at the start of a battle, and the
// figures are inactive during battles.
void PartyFigures::OnEnable() {
    const auto roster = PlayerRoster::Instance();
    if (!roster) return;
    for (int i = 0; i < transform()->childCount(); ++i) {
        const bool isThere = static_cast<bool>(roster->GetByIndex(i, true));
        EngineUtilities::SetActiveIfChanged(transform()->GetChild(i)->gameObject(), isThere);
    }
    // The engine may have called all updates of this frame already. Without this call, a dead
    // character would stand upright for one frame.
    Update();
}

// Check in every frame who is dead: characters can be revived at a campfire, while their figures
// are visible.
void PartyFigures::Update() {
    const auto roster = PlayerRoster::Instance();
    if (!roster) return;
    for (int i = 0; i < transform()->childCount(); ++i) {
        const auto member = roster->GetByIndex(i, true);
        const auto animator = transform()->GetChild(i)->GetComponent<engine::Animator>();
        if (member && animator) EngineUtilities::FollowFlag(*animator, "down", member->IsDead());
    }
}

}  // namespace game
