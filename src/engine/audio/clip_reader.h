#pragma once

#include <sndfile.hh>

#include <span>

#include "engine/audio/audio_clip.h"

namespace engine {

/// Gives the samples of a clip piece by piece, also after the clip is destroyed.
class ClipReader {
public:
    /// Begins at this second of the clip.
    ClipReader(const AudioClip& clip, float time);

    /// Fills the piece, from where the last one ended, and returns the number of samples. A sound
    /// that loops goes on from its beginning; any other has fewer at its end, then none.
    size_t Read(std::span<int16_t> piece, bool isLooping);

private:
    void GoTo(int64_t samplesPerChannel);
    size_t ReadOn(std::span<int16_t> piece);

    int channels_;
    std::shared_ptr<const std::vector<int16_t>> samples_;
    size_t next_ = 0;
    /// Open for a long sound, which isn't in `samples_`.
    SndfileHandle file_;
};

}  // namespace engine
