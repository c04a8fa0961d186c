#include "engine/audio/audio_listener.h"

namespace engine {

Ref<AudioListener> AudioListener::current() {
    const auto& listeners = Running<AudioListener>();
    return listeners.empty() ? nullptr : listeners.front();
}

void AudioListener::Describe(Type<AudioListener>& type) {
    type.Base<Behaviour>();
    type.On<ShowCallback>(&AudioListener::Enlist<AudioListener>);
    type.On<HideCallback>(&AudioListener::Delist<AudioListener>);
}

}  // namespace engine
