#pragma once

#include <map>
#include <string>

#include "engine/object/asset.h"

namespace engine {

/// A set of named volumes, such as "Master" and "Sfx", that many `AudioSource`s share.
class AudioMixer : public ScriptableObject {
public:
    /// Sets a volume in decibels: 0 leaves sounds unchanged, -80 silences them. Volumes that were
    /// never set are 0.
    void SetFloat(const std::string& name, float decibels) { volumes_[name] = decibels; }
    float GetFloat(const std::string& name) const;

    static void Describe(Type<AudioMixer>&) {}

private:
    std::map<std::string, float> volumes_;
};

}  // namespace engine
