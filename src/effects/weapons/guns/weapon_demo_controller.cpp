#include "effects/weapons/guns/weapon_demo_controller.h"

#include "engine/input/input.h"
#include "engine/object/describe.h"

namespace game {

using engine::Input;
using engine::KeyCode;

static constexpr ForWeapons<const char*> typeNames{
    {{"Sparks", "Bolt", "Needle", "Hail", "Ember", "Lance", "Wisp", "Ray", "Beam", "Storm", "Flame",
      "Dart"}}};

void WeaponDemoController::Awake() { weapons_ = FindObjectsOfType<EffectWeapon>(); }

void WeaponDemoController::Update() {
    if (Input::GetKeyDown(KeyCode::E)) {
        Next();
    } else if (Input::GetKeyDown(KeyCode::Q)) {
        Previous();
    }
}

void WeaponDemoController::Cycle(bool forward) {
    for (const auto& weapon : weapons_) {
        if (!weapon) continue;
        if (forward) {
            weapon->NextWeaponType();
        } else {
            weapon->PreviousWeaponType();
        }
        weapon->Stop();
    }
    UpdateLabel();
}

void WeaponDemoController::UpdateLabel() {
    if (weapons_.empty() || !weapons_[0] || !typeLabel) return;
    typeLabel->SetText(typeNames[weapons_[0]->weaponType]);
}

void WeaponDemoController::Describe(engine::Type<WeaponDemoController>& type) {
    type.Base<Behaviour>();
    type.Field("typeLabel", &WeaponDemoController::typeLabel);
    type.OnAwake(&WeaponDemoController::Awake);
    type.OnStart(&WeaponDemoController::UpdateLabel);
    type.OnUpdate(&WeaponDemoController::Update);
    type.Method("Next", &WeaponDemoController::Next);
    type.Method("Previous", &WeaponDemoController::Previous);
}

}  // namespace game
