#include "effects/weapons/animators/random_spawn_transform.h"

#include "effects/weapons/pool/effect_pool.h"
#include "engine/math/random.h"
#include "engine/object/describe.h"

namespace game {

using engine::Random;

void RandomSpawnTransform::OnSpawned() {
    if (randomScale) transform()->SetLocalScale(baseScale_ * Random::Range(minScale, maxScale));
    if (randomRoll) transform()->Rotate(0, 0, Random::Range(minRoll, maxRoll));
}

void RandomSpawnTransform::Describe(engine::Type<RandomSpawnTransform>& type) {
    type.Base<Behaviour>();
    type.Field("randomScale", &RandomSpawnTransform::randomScale);
    type.Field("minScale", &RandomSpawnTransform::minScale);
    type.Field("maxScale", &RandomSpawnTransform::maxScale);
    type.Field("randomRoll", &RandomSpawnTransform::randomRoll);
    type.Field("minRoll", &RandomSpawnTransform::minRoll);
    type.Field("maxRoll", &RandomSpawnTransform::maxRoll);
    type.OnAwake(&RandomSpawnTransform::Awake);
    type.Method(spawnedMessage, &RandomSpawnTransform::OnSpawned);
}

}  // namespace game
