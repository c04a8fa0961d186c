#pragma once

#include "engine/object/behaviour.h"

namespace game {

/// The scene `rich_hut`: begins a game that has five of everything, and goes to the hut with it.
class RichGame : public engine::Behaviour {
public:
    static void Describe(engine::Type<RichGame>& type);

private:
    void Start();
};

}  // namespace game
