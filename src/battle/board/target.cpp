#include "battle/board/target.h"

#include <algorithm>

#include "battle/board/board_grid.h"
#include "battle/enemies/unit_base.h"
#include "battle/party/player_character.h"

namespace game {

bool TargetRef::IsDead() const {
    if (IsPlayer()) return Player->IsDead();
    return IsUnit() && Unit->IsDead();
}

bool TargetRef::IsDyingUnit() const { return IsUnit() && IsDead(); }

UnitStats& TargetRef::GetStats() const {
    return IsPlayer() ? Player->GetStats() : Unit->GetStats();
}

bool TargetRef::operator==(const TargetRef& other) const {
    if (IsPlayer()) return Player == other.Player;
    return IsUnit() && Unit == other.Unit;
}

bool TargetFilter::TestCell(engine::Vector2Int cell, bool playerSide, bool ignoreBounds) const {
    return ((Flags & OwnCells) && BoardGrid::IsOnOwnHalf(cell, playerSide, ignoreBounds)) ||
           ((Flags & OpposingCells) &&
            BoardGrid::IsOnOpposingHalf(cell, playerSide, ignoreBounds)) ||
           ((Flags & PlayerCells) && BoardGrid::IsOnPlayerHalf(cell, ignoreBounds)) ||
           ((Flags & EnemyCells) && BoardGrid::IsOnEnemyHalf(cell, ignoreBounds));
}

bool TargetFilter::TestOccupant(const TargetRef& target, bool playerSide) const {
    return ((Flags & OwnSide) && target.IsKind(playerSide)) ||
           ((Flags & OpposingSide) && target.IsKind(!playerSide)) ||
           ((Flags & Characters) && target.IsPlayer()) || ((Flags & Units) && target.IsUnit());
}

void HitSet::AddTarget(const TargetRef& target) {
    if (!ContainsTarget(target)) Targets.push_back(target);
}

bool HitSet::ContainsTarget(const TargetRef& target) const {
    return std::find(Targets.begin(), Targets.end(), target) != Targets.end();
}

bool HitSet::ContainsCell(engine::Vector2Int cell) const {
    return std::find(Cells.begin(), Cells.end(), cell) != Cells.end();
}

PatternStep& PatternStep::AddNext(std::vector<Cell> offsets) {
    return AddNext(std::move(offsets), Filter);
}

PatternStep& PatternStep::AddNext(std::vector<Cell> offsets, std::shared_ptr<TargetFilter> filter) {
    auto& next = Next.emplace_back(std::move(filter));
    next.Offsets = std::move(offsets);
    return next;
}

void PatternStep::FlipRows() {
    for (auto& offset : Offsets) offset.y = -offset.y;
    for (auto& next : Next) next.FlipRows();
}

PatternStep::Cell PatternStep::TransformOffset(Cell offset, Cell origin, bool playerSide) const {
    if (Filter->IsAbsolute) return offset;
    return {origin.x + offset.x, origin.y + (playerSide ? offset.y : -offset.y)};
}

bool PatternStep::Collect(const Search& search, HitSet& hits) const {
    bool hitAny = false;
    bool isGuarded = false;
    for (auto& offset : Offsets) {
        const Cell cell = TransformOffset(offset, search.origin, search.playerSide);
        if (!Filter->TestCell(cell, search.playerSide, search.ignoreBounds)) continue;
        hits.Cells.push_back(cell);
        if (BoardGrid::IsOutside(cell)) continue;
        auto target = BoardGrid::GetTargetAtCurrentPosition(cell, Filter->IncludeDead);
        if (!target || !Filter->TestOccupant(target, search.playerSide)) continue;
        target.HitFactor = HitFactor;
        hits.AddTarget(target);
        hitAny = true;
        isGuarded = isGuarded || target.GetStats().IsImmune();
    }
    if (search.followAlways || !hitAny || (search.pierce && !isGuarded)) {
        for (auto& next : Next) hitAny = next.Collect(search, hits) || hitAny;
    }
    return hitAny;
}

}  // namespace game
