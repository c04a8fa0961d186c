#include "engine/platform/system_sound.h"

#include <AL/alext.h>
#include <SDL.h>

#include "engine/base/time.h"

namespace engine {

std::unique_ptr<OpenAlBackend> SystemSound::Open() {
    // A sound server may have no device. There SDL crashes.
    if (*alcGetString(nullptr, ALC_ALL_DEVICES_SPECIFIER) == '\0') return nullptr;
    // Without a server OpenAL fills the terminal with complaints. SDL just knows.
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) return nullptr;
    const bool hasDevice = SDL_GetNumAudioDevices(false) != 0;
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
    return hasDevice ? OpenAlBackend::Open() : nullptr;
}

void SystemSound::Play(const std::vector<HeardSound>& sounds) {
    if (device_ && device_->isLost()) device_ = nullptr;
    // To look for one takes some milliseconds.
    constexpr float secondsBetweenLooks = 2.0f;
    secondsSinceLook_ += Time::unscaledDeltaTime();
    if (!device_ && secondsSinceLook_ >= secondsBetweenLooks) {
        device_ = Open();
        secondsSinceLook_ = 0.0f;
    }
    if (device_) device_->Play(sounds);
}

}  // namespace engine
