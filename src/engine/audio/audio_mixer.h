#pragma once

#include <map>
#include <string>

#include "engine/object/asset.h"

namespace engine {

/// Volumes by name that many sources share.
class AudioMixer : public ScriptableObject {
public:
    /// In decibels: 0 leaves a sound as it is, -80 silences it. One that nobody has set is 0.
    void SetFloat(const std::string& name, float decibels) { volumes_[name] = decibels; }
    float GetFloat(const std::string& name) const;

    static void Describe(Type<AudioMixer>&) {}

private:
    std::map<std::string, float> volumes_;
};

}  // namespace engine
