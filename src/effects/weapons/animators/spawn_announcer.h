#pragma once

#include "engine/object/behaviour.h"

namespace game {

/// Has an effect that stands in a scene begin as if the pool had handed it out.
class SpawnAnnouncer : public engine::Behaviour {
public:
    static void Describe(engine::Type<SpawnAnnouncer>& type);

private:
    void Start();
};

}  // namespace game
