#pragma once

#include "engine/object/behaviour.h"

namespace game {

/// Used by the scene `rich_hut`: starts a game in which the player owns five of each item except
/// money, and loads the scene of the hut, where the party prepares between journeys.
class RichGame : public engine::Behaviour {
public:
    static void Describe(engine::Type<RichGame>& type);

private:
    void Start();
};

}  // namespace game
