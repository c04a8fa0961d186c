#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/object/asset.h"

namespace engine {

/// A sound: `content/sounds/ui/cursor.ogg` is the clip "ui/cursor".
class AudioClip : public Asset {
public:
    /// Samples of 16 bits; those of both channels take turns.
    AudioClip(std::vector<int16_t> samples, int channels, int frequency);
    /// A long sound stays in its file and is read from there while it plays.
    static std::unique_ptr<AudioClip> Load(const std::string& file);

    /// In seconds.
    float length() const { return length_; }
    /// 1 or 2.
    int channels() const { return channels_; }
    /// How many samples of each channel make a second.
    int frequency() const { return frequency_; }

private:
    friend class ClipReader;

    float length_;
    int channels_;
    int frequency_;
    std::shared_ptr<const std::vector<int16_t>> samples_;
    /// Set for a long sound, which has no samples here.
    std::string file_;
};

}  // namespace engine
