#pragma once

#include <string_view>
#include <vector>

#include "core/countdown_timer.h"
#include "engine/math/color.h"
#include "engine/math/guid.h"
#include "engine/math/vector.h"
#include "engine/object/ref.h"

namespace engine {
class SpriteRenderer;
class Transform;
}  // namespace engine

namespace game {

class ActionOwner;
class BattleAction;
class ClipPanel;
class HitSet;

/// Lies on a cell that an action will reach: of an enemy until it strikes, of the party for as long
/// as the player looks. It moves with who acts, unless the action names its cells.
class CellMarker {
public:
    /// `key` is that of its prefab, which has a `ClipPanel` with a clip `warn`.
    CellMarker(const engine::Ref<engine::Transform>& board, std::string_view key,
               const BattleAction& action, engine::Vector2Int cell, float seconds);

    /// Once a frame, with the battle's time.
    void Update(float seconds);
    /// The blow lands now, whatever is left of its time.
    void Trigger();
    /// Goes, by its clip.
    void Hide();
    bool IsHiding() const { return isHiding_; }
    /// Nothing of it can be seen any more.
    bool IsFinished() const;
    void Destroy();

    bool BelongsTo(const BattleAction& action) const;
    bool BelongsTo(const ActionOwner& owner) const;

    /// Dark where the action doesn't reach now or has landed, and glowing while it is deadly.
    void ShowEffect(const HitSet& hits, bool hasLanded);
    /// The action would fell one of the party.
    bool isDeadly = false;
    /// The action has landed: nobody looks at what it spared.
    void ApplyHitSet(const HitSet& hits);

private:
    struct Part {
        engine::Ref<engine::SpriteRenderer> sprite;
        engine::Color color;
    };

    void FollowOwner();
    void Place();

    engine::Ref<ClipPanel> panel_;
    std::vector<Part> parts_;

    engine::Guid actionId_;
    engine::Ref<ActionOwner> owner_;
    engine::Vector2Int ownerCell_;
    bool followsOwner_;
    engine::Vector2Int cell_;

    /// Not running for one that stays until it is hidden.
    CountdownTimer countdown_;
    /// After the blow.
    CountdownTimer hold_;
    enum class Look { Plain, Dimmed, Deadly };
    Look look_ = Look::Plain;
    bool isHiding_ = false;
};

/// All marked cells of the board.
class CellMarkerSet {
public:
    void Init(const engine::Ref<engine::Transform>& board) { board_ = board; }

    /// What the action could reach: its `LastHitSet`. 0 seconds for until they are cleared.
    void Add(const BattleAction& action, float seconds);
    void UpdateFor(const BattleAction& action, bool hasLanded);
    void SetDeadly(const BattleAction& action, bool isDeadly);
    void ClearFor(const ActionOwner& owner);
    /// Those that go don't count.
    bool AnyFor(const ActionOwner& owner) const;
    void HideAll();

    /// Once a frame, with the battle's time.
    void Update(float seconds);

private:
    engine::Ref<engine::Transform> board_;
    std::vector<CellMarker> markers_;
};

}  // namespace game
