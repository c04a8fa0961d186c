#pragma once

#include "engine/object/behaviour.h"

namespace engine {

/// The point in the world from which the player hears positioned sounds. If there are several
/// listeners, the one that was enabled first is used; without any, the origin of the world.
class AudioListener : public Behaviour {
public:
    /// Returns the listener in use; null if there is none.
    static Ref<AudioListener> current();

    static void Describe(Type<AudioListener>& type);
};

}  // namespace engine
