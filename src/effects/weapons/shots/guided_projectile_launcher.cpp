#include "effects/weapons/shots/guided_projectile_launcher.h"

#include "effects/weapons/pool/effect_pool_manager.h"
#include "engine/input/input.h"
#include "engine/math/random.h"
#include "engine/object/describe.h"

namespace game {

using engine::Input;
using engine::KeyCode;

namespace {

struct Choice {
    KeyCode key;
    GuidanceMode mode;
    const char* name;
};
constexpr std::array choices{
    Choice{KeyCode::Digit1, GuidanceMode::Straight, "Straight on"},
    Choice{KeyCode::Digit2, GuidanceMode::Homing, "After the target"},
    Choice{KeyCode::Digit3, GuidanceMode::Intercepting, "Where the target will be"},
};

}  // namespace

void GuidedProjectileLauncher::Start() { SetGuidanceMode(GuidanceMode::Straight); }

void GuidedProjectileLauncher::Update() {
    if (Input::GetMouseButtonDown(0)) Shoot();
    for (const Choice& choice : choices) {
        if (!Input::GetKeyDown(choice.key)) continue;
        SetGuidanceMode(choice.mode);
        break;
    }
}

void GuidedProjectileLauncher::SetGuidanceMode(GuidanceMode mode) {
    guidanceMode_ = mode;
    if (modeLabel) modeLabel->SetText(choices[static_cast<size_t>(mode)].name);
}

void GuidedProjectileLauncher::Shoot() {
    std::erase(spawnPoints, nullptr);
    if (spawnPoints.empty()) return;
    const int chosen = engine::Random::Range(0, static_cast<int>(spawnPoints.size()));
    const auto& from = spawnPoints[static_cast<size_t>(chosen)];
    auto shot = EffectPoolManager::SharedPool().SpawnAt(projectilePrefab, from->position(),
                                                        from->rotation());
    if (!shot) return;
    auto projectile = shot->GetComponent<GuidedProjectile>();
    projectile->launcher = this;
    projectile->guidanceMode = guidanceMode_;
    if (target) projectile->target = target;
}

void GuidedProjectileLauncher::SpawnImpact(const engine::Vector3& position) const {
    EffectPoolManager::SharedPool().SpawnAt(impactPrefab, position, engine::Quaternion::identity);
}

void GuidedProjectileLauncher::Describe(engine::Type<GuidedProjectileLauncher>& type) {
    type.Base<Behaviour>();
    type.Field("projectilePrefab", &GuidedProjectileLauncher::projectilePrefab);
    type.Field("impactPrefab", &GuidedProjectileLauncher::impactPrefab);
    type.Field("spawnPoints", &GuidedProjectileLauncher::spawnPoints);
    type.Field("target", &GuidedProjectileLauncher::target);
    type.Field("modeLabel", &GuidedProjectileLauncher::modeLabel);
    type.OnStart(&GuidedProjectileLauncher::Start);
    type.OnUpdate(&GuidedProjectileLauncher::Update);
}

}  // namespace game
