#include "engine/audio/audio_listener.h"

#include "engine/base/state.h"

namespace engine {

namespace {

struct Listeners {
    std::vector<AudioListener*> shown;
};

}  // namespace

Ref<AudioListener> AudioListener::current() {
    const auto& shown = State<Listeners>().shown;
    return shown.empty() ? nullptr : shown.front();
}

void AudioListener::Show() { State<Listeners>().shown.push_back(this); }
void AudioListener::Hide() { std::erase(State<Listeners>().shown, this); }

void AudioListener::Describe(Type<AudioListener>& type) {
    type.Base<Behaviour>();
    type.On<ShowCallback>(&AudioListener::Show);
    type.On<HideCallback>(&AudioListener::Hide);
}

}  // namespace engine
