#pragma once

#include "engine/object/behaviour.h"

namespace game {

/// The party's figures where it walks and rests: a child for each, in the order of their ids.
/// Whoever hasn't joined it yet doesn't show, and whoever is down lies there.
class PartyFigures : public engine::Behaviour {
public:
    static void Describe(engine::Type<PartyFigures>& type);

private:
    void OnEnable();
    void Update();
};

}  // namespace game
