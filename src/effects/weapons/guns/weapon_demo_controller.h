#pragma once

#include "effects/weapons/guns/effect_weapon.h"
#include "engine/text/rich_text.h"

namespace game {

/// Changes the type of all weapons that were active when this component awoke: the key E selects
/// the next type, Q the previous one. Each change stops repeated shots. Continuous fire goes on
/// until the left mouse button is released.
class WeaponDemoController : public engine::Behaviour {
public:
    /// Text that shows the type of the first weapon; may be null.
    engine::Ref<engine::RichText> typeLabel;

    void Next() { Cycle(true); }
    void Previous() { Cycle(false); }

    static void Describe(engine::Type<WeaponDemoController>& type);

private:
    void Awake();
    void Update();
    void Cycle(bool forward);
    void UpdateLabel();

    std::vector<engine::Ref<EffectWeapon>> weapons_;
};

}  // namespace game
