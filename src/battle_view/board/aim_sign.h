#pragma once

#include "battle/board/target.h"

namespace engine {
class Transform;
}

namespace game {

class ClipPanel;

/// Stands over whomever the party's next press would reach: a tip points down at who would be hurt,
/// a cross is for who would be helped. Whoever stands in the way of both has both, side by side.
class AimSign {
public:
    /// They are the children `Harm` and `Help`.
    void Init(const engine::Ref<engine::Transform>& sign);
    void Show(const Aim& aim);

private:
    engine::Ref<ClipPanel> harm_;
    engine::Ref<ClipPanel> help_;
    Aim shown_;
};

}  // namespace game
