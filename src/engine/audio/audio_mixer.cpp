#include "engine/audio/audio_mixer.h"

namespace engine {

float AudioMixer::GetFloat(const std::string& name) const {
    const auto found = volumes_.find(name);
    return found == volumes_.end() ? 0.0f : found->second;
}

}  // namespace engine
