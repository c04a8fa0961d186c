#pragma once

#include "engine/object/behaviour.h"

namespace game {

/// The party's figures outside battles, for example on the run map and at campfires: one child for
/// each character, in the order of their ids. The figures of characters who haven't joined yet are
/// hidden, those of dead characters lie on the ground.
class PartyFigures : public engine::Behaviour {
public:
    static void Describe(engine::Type<PartyFigures>& type);

private:
    void OnEnable();
    void Update();
};

}  // namespace game
