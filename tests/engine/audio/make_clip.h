#pragma once

#include "engine/audio/audio_clip.h"

namespace engine {

/// Creates a silent clip.
inline Ref<AudioClip> MakeClip(std::string name, float seconds) {
    constexpr int frequency = 8000;
    std::vector<int16_t> samples(static_cast<size_t>(seconds * frequency));
    auto clip = Asset::Create<AudioClip>(std::move(samples), 1, frequency);
    clip->SetName(std::move(name));
    return clip;
}

}  // namespace engine
