#include "engine/audio/recording_audio_backend.h"

#include "engine/base/state.h"

namespace engine {

namespace {

struct Current {
    std::unique_ptr<AudioBackend> backend = std::make_unique<RecordingAudioBackend>();
};

}  // namespace

AudioBackend& AudioBackend::current() { return *State<Current>().backend; }

void AudioBackend::Set(std::unique_ptr<AudioBackend> backend) {
    State<Current>().backend = std::move(backend);
}

RecordingAudioBackend& RecordingAudioBackend::current() {
    return dynamic_cast<RecordingAudioBackend&>(AudioBackend::current());
}

void RecordingAudioBackend::Play(const std::vector<HeardSound>& sounds) {
    sounds_ = sounds;
    const uint64_t before = latest_;
    for (const HeardSound& sound : sounds) {
        if (sound.id > before) ++counts_[sound.clip->name()];
        latest_ = std::max(latest_, sound.id);
    }
}

int RecordingAudioBackend::CountOf(const std::string& clip) const {
    const auto found = counts_.find(clip);
    return found == counts_.end() ? 0 : found->second;
}

}  // namespace engine
