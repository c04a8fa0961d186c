#include "effects/lights/color/effect_anchor_spawner.h"

#include "effects/lights/color/effect_fade_controller.h"
#include "effects/lights/color/hue_tint.h"
#include "engine/object/describe.h"

namespace game {

void EffectAnchorSpawner::SpawnProp() {
    Destroy(propInstance_);
    propInstance_ =
        Instantiate(propPrefab, spawnPoint->position(), spawnPoint->rotation(), spawnPoint);
}

void EffectAnchorSpawner::SpawnEffect() {
    if (!effectPrefab || !propInstance_) return;
    Destroy(effectInstance_);
    effectInstance_ = EffectFadeController::AddEffect(effectPrefab, propInstance_);
}

void EffectAnchorSpawner::Attach() {
    if (!propInstance_) return;
    propInstance_->transform()->SetParent(attachPoint);
    propInstance_->transform()->SetPosition(attachPoint->position());
    propInstance_->transform()->SetRotation(attachPoint->rotation());
}

void EffectAnchorSpawner::SetHue(float hue) {
    if (!effectInstance_) return;
    auto tint = effectInstance_->GetComponent<HueTint>();
    if (!tint) tint = effectInstance_->AddComponent<HueTint>();
    tint->color = HsvColor::WithHue(tint->color, hue);
}

void EffectAnchorSpawner::Describe(engine::Type<EffectAnchorSpawner>& type) {
    type.Base<Behaviour>();
    type.Field("propPrefab", &EffectAnchorSpawner::propPrefab);
    type.Field("effectPrefab", &EffectAnchorSpawner::effectPrefab);
    type.Field("spawnPoint", &EffectAnchorSpawner::spawnPoint);
    type.Field("attachPoint", &EffectAnchorSpawner::attachPoint);
    type.Method("SpawnProp", &EffectAnchorSpawner::SpawnProp);
    type.Method("SpawnEffect", &EffectAnchorSpawner::SpawnEffect);
    type.Method("Attach", &EffectAnchorSpawner::Attach);
    type.Method("SetHue", &EffectAnchorSpawner::SetHue);
}

}  // namespace game
