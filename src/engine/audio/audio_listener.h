#pragma once

#include "engine/object/behaviour.h"

namespace engine {

/// The ear of the player. Of several, the one that was switched on first hears; without any, the
/// ear is at the middle of the world.
class AudioListener : public Behaviour {
public:
    static Ref<AudioListener> current();

    static void Describe(Type<AudioListener>& type);
};

}  // namespace engine
