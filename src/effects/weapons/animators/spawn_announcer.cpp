#include "effects/weapons/animators/spawn_announcer.h"

#include "effects/weapons/pool/effect_pool.h"
#include "engine/object/describe.h"

namespace game {

void SpawnAnnouncer::Start() { gameObject()->BroadcastMessage(spawnedMessage); }

void SpawnAnnouncer::Describe(engine::Type<SpawnAnnouncer>& type) {
    type.Base<Behaviour>();
    type.OnStart(&SpawnAnnouncer::Start);
}

}  // namespace game
