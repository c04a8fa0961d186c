#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "battle_view/effects/common_effects.h"
#include "engine/base/ordered_map.h"
#include "engine/math/guid.h"
#include "engine/object/ref.h"

namespace engine {
class Transform;
}

namespace game {

class PassiveEffect;
struct PassiveRow;

/// The effects on a figure: those of its states, for as long as they last, and what happens to it
/// for a moment. States bring their sounds, too.
class UnitEffectVisuals {
public:
    /// All of them move with the anchor.
    explicit UnitEffectVisuals(const engine::Ref<engine::Transform>& anchor) : anchor_(anchor) {}

    void AddPassive(const PassiveRow& state);
    void RemovePassive(const PassiveRow& state);

    void SpawnEffect(std::string_view key);
    /// It was healed.
    void SpawnDefault() { SpawnEffect(CommonEffects::Healing); }

    /// They fade where they are: the figure goes.
    void ReleaseAll();

private:
    struct State {
        engine::Guid effect;
        std::string loopSound;
    };

    engine::Ref<engine::Transform> anchor_;
    /// By their ids.
    engine::OrderedMap<int, State> states_;
    std::vector<engine::Guid> moments_;
};

}  // namespace game
