#pragma once

#include <AL/alc.h>

#include "engine/audio/audio_backend.h"

namespace engine {

/// Plays on a sound device through OpenAL. There is one at a time.
class OpenAlBackend : public AudioBackend {
public:
    /// On the system's device; null when there is none.
    static std::unique_ptr<OpenAlBackend> Open();

    /// Takes over an open device. The attributes are those of `alcCreateContext`.
    explicit OpenAlBackend(ALCdevice* device, const ALCint* attributes = nullptr);
    ~OpenAlBackend() override;

    void Play(const std::vector<HeardSound>& sounds) override;

    /// Nothing is heard any more: somebody unplugged it, or its server ended.
    bool isLost() const;

private:
    class Voice;

    std::unique_ptr<ALCdevice, decltype(&alcCloseDevice)> device_;
    std::unique_ptr<ALCcontext, void (*)(ALCcontext*)> context_;
    std::vector<std::unique_ptr<Voice>> voices_;
};

}  // namespace engine
