#pragma once

#include <memory>
#include <vector>

#include "engine/audio/audio_clip.h"
#include "engine/math/vector.h"

namespace engine {

/// One sound as it arrives at the ear.
struct HeardSound {
    /// The same from frame to frame; later sounds have higher ones.
    uint64_t id = 0;
    Ref<AudioClip> clip;
    /// Where the clip is by now, in seconds.
    float time = 0.0f;
    bool isLooping = false;
    /// 0 to 1.
    float volume = 1.0f;
    float pitch = 1.0f;
    /// Where it comes from: x right, y up, z ahead. Zero when it is all around.
    Vector3 direction;
    /// Lower ones matter more.
    int priority = 128;
};

/// Makes sounds heard. It only follows: how long a sound lasts, the clock of the frames decides, so
/// everything runs the same whichever backend it is.
class AudioBackend {
public:
    virtual ~AudioBackend() = default;

    /// Once a frame: all that is to be heard from now on. Whatever isn't among it falls silent.
    virtual void Play(const std::vector<HeardSound>& sounds) = 0;

    /// The one in use. Unless another was set it is a `RecordingAudioBackend`.
    static AudioBackend& current();
    static void Set(std::unique_ptr<AudioBackend> backend);
};

}  // namespace engine
