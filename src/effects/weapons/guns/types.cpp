#include "engine/content/types.h"

#include "effects/weapons/guns/demo_asset_lists.h"
#include "effects/weapons/guns/effect_weapon.h"
#include "effects/weapons/guns/model_assembler.h"
#include "effects/weapons/guns/mouse_fire_aim.h"
#include "effects/weapons/guns/turret.h"
#include "effects/weapons/guns/turret_group_aim.h"
#include "effects/weapons/guns/weapon_demo_controller.h"
#include "effects/weapons/guns/weapon_sound_bank.h"

namespace game {

static const engine::TypeList guns([] {
    engine::Types::Add<DemoAssetLists>();
    engine::Types::Add<EffectWeapon>();
    engine::Types::Add<ModelAssembler>();
    engine::Types::Add<MouseFireAim>();
    engine::Types::Add<Turret>();
    engine::Types::Add<TurretGroupAim>();
    engine::Types::Add<WeaponDemoController>();
    engine::Types::Add<WeaponSoundBank>();
});

}  // namespace game
