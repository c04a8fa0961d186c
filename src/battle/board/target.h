#pragma once

#include <memory>
#include <vector>

#include "engine/math/vector.h"
#include "engine/object/ref.h"

namespace game {

class PlayerCharacter;
class UnitBase;
class UnitStats;

/// Somebody on the board: a character, an enemy unit, or nobody.
class TargetRef {
public:
    TargetRef() = default;
    explicit TargetRef(engine::Ref<PlayerCharacter> player) : Player(player) {}
    explicit TargetRef(engine::Ref<UnitBase> unit) : Unit(unit) {}

    bool IsPlayer() const { return static_cast<bool>(Player); }
    bool IsUnit() const { return static_cast<bool>(Unit); }
    explicit operator bool() const { return IsPlayer() || IsUnit(); }
    /// Of the party, or of the enemies.
    bool IsKind(bool playerSide) const { return playerSide ? IsPlayer() : IsUnit(); }

    /// False for nobody.
    bool IsDead() const;
    /// An enemy who falls just now: he still stops blows, and feels none.
    bool IsDyingUnit() const;
    /// An error for nobody.
    UnitStats& GetStats() const;

    /// Two that are nobody are different.
    bool operator==(const TargetRef& other) const;

    engine::Ref<PlayerCharacter> Player;
    engine::Ref<UnitBase> Unit;
    /// Of the damage, by the part of a pattern that found him.
    float HitFactor = 1.0f;
};

/// What the party's next press would do to somebody.
struct Aim {
    bool harms = false;
    bool helps = false;

    bool operator==(const Aim&) const = default;
};

/// Which cells and whom a step of a pattern accepts.
struct TargetFilter {
    enum Flag {
        OwnCells = 0x01,
        OpposingCells = 0x02,
        OwnSide = 0x04,
        OpposingSide = 0x08,
        PlayerCells = 0x10,
        EnemyCells = 0x20,
        Characters = 0x40,
        Units = 0x80,
    };

    bool TestCell(engine::Vector2Int cell, bool playerSide, bool ignoreBounds) const;
    bool TestOccupant(const TargetRef& target, bool playerSide) const;

    /// Offsets are cells of the board, not seen from the owner.
    bool IsAbsolute = false;
    int Flags = OwnCells | OpposingCells | OwnSide | OpposingSide;
    /// Fallen characters, too.
    bool IncludeDead = false;
};

/// Whom an action reaches.
class HitSet {
public:
    /// Whoever is in it already keeps his place and his factor.
    void AddTarget(const TargetRef& target);

    bool ContainsCell(engine::Vector2Int cell) const;
    bool ContainsTarget(const TargetRef& target) const;

    std::vector<TargetRef> Targets;
    /// In the order of the search; some may come twice.
    std::vector<engine::Vector2Int> Cells;
};

/// A part of an area pattern: some cells, and the parts to look at after them.
class PatternStep {
public:
    using Cell = engine::Vector2Int;

    /// Children share the filter of their parent unless they are given one of their own.
    explicit PatternStep(std::shared_ptr<TargetFilter> filter) : Filter(std::move(filter)) {}

    PatternStep& AddNext(std::vector<Cell> offsets);
    PatternStep& AddNext(std::vector<Cell> offsets, std::shared_ptr<TargetFilter> filter);
    /// Turns the whole tree round: what lay ahead lies behind.
    void FlipRows();

    /// Offsets are written for the party; ahead is +y for both sides.
    Cell TransformOffset(Cell offset, Cell origin, bool playerSide) const;

    struct Search {
        Cell origin;
        bool playerSide = true;
        /// Goes on past whom it hits, unless somebody is immune.
        bool pierce = false;
        bool ignoreBounds = false;
        /// Looks at all parts, whomever they hit.
        bool followAlways = false;
    };
    /// Gathers whom the tree reaches; true when it hit anybody. Later parts are asked only while
    /// the ones before hit nobody.
    bool Collect(const Search& search, HitSet& hits) const;

    std::shared_ptr<TargetFilter> Filter;
    std::vector<Cell> Offsets;
    std::vector<PatternStep> Next;
    float HitFactor = 1.0f;
};

}  // namespace game
