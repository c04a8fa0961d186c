#pragma once

#include "engine/audio/openal_backend.h"

namespace engine {

/// Plays sounds on the system's sound device. If the device is removed, for example a headset, the
/// sounds continue on another one.
class SystemSound : public AudioBackend {
public:
    void Play(const std::vector<HeardSound>& sounds) override;

private:
    static std::unique_ptr<OpenAlBackend> Open();

    /// Null if the system has no sound device, or none that can be opened.
    std::unique_ptr<OpenAlBackend> device_ = Open();
    float secondsSinceSearch_ = 0.0f;
};

}  // namespace engine
