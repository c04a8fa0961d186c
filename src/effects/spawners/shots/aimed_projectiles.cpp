#include "effects/spawners/shots/aimed_projectiles.h"

#include "effects/spawners/names.h"
#include "engine/base/time.h"
#include "engine/input/input.h"
#include "engine/object/describe.h"
#include "engine/particles/particle_system.h"
#include "engine/physics/physics.h"

namespace game {

using engine::GameObject;
using engine::Input;
using engine::KeyCode;
using engine::Object;
using engine::Quaternion;
using engine::Ref;
using engine::Time;
using engine::Vector3;

namespace {

/// Spawns an effect, and destroys it after the duration of its particle system.
void PlayOnce(const Ref<GameObject>& prefab, const Vector3& position, const Quaternion& rotation) {
    if (!prefab) return;
    const auto effect = Object::Instantiate(prefab, position, rotation);
    const auto system = effect->GetComponentInChildren<engine::ParticleSystem>();
    Object::Destroy(effect, system ? system->main.duration : 0.0f);
}

}  // namespace

void ImpactProjectile::Start() {
    PlayOnce(muzzlePrefab, transform()->position(),
             Quaternion::LookRotation(transform()->forward()));
}

void ImpactProjectile::Update() {
    transform()->Translate(Vector3::forward * (speed * Time::deltaTime()));
}

void ImpactProjectile::OnCollisionEnter(const engine::Collision& collision) {
    speed = 0.0f;
    const auto& contact = collision.contacts.front();
    PlayOnce(hitPrefab, contact.point, Quaternion::FromToRotation(Vector3::up, contact.normal));
    Destroy(gameObject());
}

void PointerAimRotator::Update() {
    if (!aimCamera) return;
    const engine::Ray ray = aimCamera->ScreenPointToRay(Input::mousePosition());
    const auto hit = engine::Physics::Raycast(ray, maximumLength);
    const Vector3 aim = hit ? hit->point : ray.GetPoint(maximumLength);
    rotation_ = Quaternion::LookRotation(aim - transform()->position());
    transform()->SetLocalRotation(rotation_);
}

void AimedEffectLauncher::Start() {
    if (const auto label = GameObject::Find(projectileLabel)) {
        nameLabel_ = label->GetComponent<engine::RichText>();
    }
}

void AimedEffectLauncher::Update() {
    const int count = static_cast<int>(effects.size());
    if (index < 0 || index >= count) return;
    const Ref<GameObject>& chosen = effects[static_cast<size_t>(index)];
    if (chosen && Input::GetMouseButton(0) && Time::time() >= nextFireTime_) Launch(chosen);
    Choose();
    const Ref<GameObject>& shown = effects[static_cast<size_t>(index)];
    if (nameLabel_ && shown) nameLabel_->SetText(shown->name());
}

void AimedEffectLauncher::Choose() {
    const int count = static_cast<int>(effects.size());
    if (Input::GetKeyDown(KeyCode::E)) {
        index = engine::Mathf::WrapIndex(index + 1, count);
    } else if (Input::GetKeyDown(KeyCode::Q)) {
        index = engine::Mathf::WrapIndex(index - 1, count);
    }
}

void AimedEffectLauncher::Launch(const Ref<GameObject>& effect) {
    const auto projectile = effect->GetComponent<ImpactProjectile>();
    if (!firePoint || !projectile || projectile->fireRate <= 0.0f) return;
    nextFireTime_ = Time::time() + 1.0f / projectile->fireRate;
    const Quaternion aim = aimRotator ? aimRotator->GetRotation() : Quaternion::identity;
    Instantiate(effect, firePoint->transform()->position(), aim);
}

void ImpactProjectile::Describe(engine::Type<ImpactProjectile>& type) {
    type.Base<Behaviour>();
    type.Field("speed", &ImpactProjectile::speed);
    type.Field("fireRate", &ImpactProjectile::fireRate);
    type.Field("muzzlePrefab", &ImpactProjectile::muzzlePrefab);
    type.Field("hitPrefab", &ImpactProjectile::hitPrefab);
    type.OnStart(&ImpactProjectile::Start);
    type.OnUpdate(&ImpactProjectile::Update);
    type.On<engine::CollisionEnterCallback>(&ImpactProjectile::OnCollisionEnter);
}

void PointerAimRotator::Describe(engine::Type<PointerAimRotator>& type) {
    type.Base<Behaviour>();
    type.Field("aimCamera", &PointerAimRotator::aimCamera);
    type.Field("maximumLength", &PointerAimRotator::maximumLength);
    type.OnUpdate(&PointerAimRotator::Update);
}

void AimedEffectLauncher::Describe(engine::Type<AimedEffectLauncher>& type) {
    type.Base<Behaviour>();
    type.Field("effects", &AimedEffectLauncher::effects);
    type.Field("index", &AimedEffectLauncher::index);
    type.Field("firePoint", &AimedEffectLauncher::firePoint);
    type.Field("aimRotator", &AimedEffectLauncher::aimRotator);
    type.OnStart(&AimedEffectLauncher::Start);
    type.OnUpdate(&AimedEffectLauncher::Update);
}

}  // namespace game
