#pragma once

#include "effects/weapons/guns/weapon_type.h"
#include "effects/weapons/shots/beam.h"

namespace game {

/// The beam of a weapon. It does to what it hits what its type does. Where there is nothing solid
/// in its way, it also finds flat things, seen along z; these aren't pushed.
class WeaponBeam : public Beam {
public:
    WeaponType weaponType = WeaponType::Needle;
    /// It hits once, when it comes out of the pool, and stays as long as it was. Otherwise it hits
    /// in every frame.
    bool castOnce = false;

    static void Describe(engine::Type<WeaponBeam>& type);

private:
    void OnSpawned() override;
    void Update();
    void Hit();

    /// It begins anew each second, and the texture jumps back.
    float scrollTime_ = 0.0f;
};

}  // namespace game
