#pragma once

#include "battle/board/target.h"

namespace engine {
class Transform;
}

namespace game {

class ClipPanel;

/// Signs at a character or an enemy whom an action of the party would reach: one if the action
/// would harm him, another if it would help him. If the party's actions could do both, the two
/// signs are side by side.
class AimSign {
public:
    /// `sign` needs the children `Harm` and `Help`, each with a `ClipPanel`.
    void Init(const engine::Ref<engine::Transform>& sign);
    void Show(const Aim& aim);

private:
    engine::Ref<ClipPanel> harm_;
    engine::Ref<ClipPanel> help_;
    Aim shown_;
};

}  // namespace game
