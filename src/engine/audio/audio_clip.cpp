#include "engine/audio/audio_clip.h"

#include <sndfile.hh>

#include "engine/base/error.h"
#include "engine/base/format.h"

namespace engine {

namespace {

float Seconds(int64_t samplesPerChannel, int frequency) {
    return static_cast<float>(samplesPerChannel) / static_cast<float>(frequency);
}

}  // namespace

AudioClip::AudioClip(std::vector<int16_t> samples, int channels, int frequency)
    : length_(Seconds(static_cast<int64_t>(samples.size()) / channels, frequency)),
      channels_(channels),
      frequency_(frequency),
      samples_(std::make_shared<std::vector<int16_t>>(std::move(samples))) {}

std::unique_ptr<AudioClip> AudioClip::Load(const std::string& file) {
    SndfileHandle sound(file);
    if (sound.error() != 0) throw Error(Format("{0}: {1}", file, sound.strError()));
    if (sound.channels() > 2) {
        throw Error(Format("{0} has {1} channels; only mono and stereo are supported", file,
                           sound.channels()));
    }
    if (sound.frames() == 0) throw Error(Format("{0} contains no samples", file));

    // Sounds up to this length, in seconds, are loaded completely: that takes less time than a
    // frame.
    constexpr float longestInMemory = 5.0f;
    const float length = Seconds(sound.frames(), sound.samplerate());
    const bool isLong = length > longestInMemory;

    std::vector<int16_t> samples;
    if (!isLong) {
        samples.resize(static_cast<size_t>(sound.frames() * sound.channels()));
        sound.read(samples.data(), static_cast<sf_count_t>(samples.size()));
    }
    auto clip =
        std::make_unique<AudioClip>(std::move(samples), sound.channels(), sound.samplerate());
    if (isLong) {
        clip->length_ = length;
        clip->file_ = file;
    }
    return clip;
}

}  // namespace engine
