#include "battle/actions/action_owner.h"

#include "battle/board/target.h"
#include "battle/enemies/unit_base.h"
#include "battle/party/player_character.h"

namespace game {

engine::Vector2Int ActionOwner::GetAnchorCell() const {
    const auto cell = GetCell();
    return {cell.x + GetSizeOffset().x / 2, cell.y};
}

bool ActionOwner::IsSame(const TargetRef& target) const {
    if (target.IsPlayer()) return target.Player.Get() == this;
    return target.IsUnit() && target.Unit.Get() == this;
}

}  // namespace game
