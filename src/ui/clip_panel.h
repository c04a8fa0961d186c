#pragma once

#include "engine/animation/animation.h"
#include "engine/math/vector.h"

namespace game {

/// Something that comes by its clip `open`, and goes by its clip `close`.
class ClipPanel : public engine::Behaviour {
public:
    engine::Ref<engine::Animation> animation;

    void Show(const engine::Vector3& scale = engine::Vector3::one);
    /// Its object is switched off when the clip has ended.
    void PlayHide();
    bool IsActive() const { return gameObject()->activeSelf(); }

    static void Describe(engine::Type<ClipPanel>& type);

private:
    void Update();

    bool isHiding_ = false;
};

}  // namespace game
