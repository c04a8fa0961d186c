#pragma once

#include <map>
#include <string>

#include "engine/audio/audio_backend.h"

namespace engine {

/// Makes no sound, and keeps what would be heard.
class RecordingAudioBackend : public AudioBackend {
public:
    void Play(const std::vector<HeardSound>& sounds) override;

    /// In the last frame.
    const std::vector<HeardSound>& sounds() const { return sounds_; }
    /// How many sounds of a clip of this name there have been so far.
    int CountOf(const std::string& clip) const;

    /// The one in use; only for tests that haven't set another.
    static RecordingAudioBackend& current();

private:
    std::vector<HeardSound> sounds_;
    std::map<std::string, int> counts_;
    uint64_t latest_ = 0;
};

}  // namespace engine
