#pragma once

#include "engine/graphics/volume/volume_profile.h"
#include "engine/object/behaviour.h"

namespace engine {

class Camera;

/// Gives effects to what cameras show: on a camera's object to that camera, elsewhere to all. Only
/// cameras with `renderPostProcessing` take them.
class Volume : public Behaviour {
public:
    /// How much of its effects shows, 0 to 1.
    float weight = 1.0f;
    /// Where several set the same value, the highest has the last word; among equals, the one that
    /// was shown later.
    int priority = 0;

    /// The profile as it was assigned.
    const Ref<VolumeProfile>& sharedProfile() const { return shared_; }
    /// A profile of its own, to be changed for this volume alone: the first call copies the shared
    /// one. Without that, it is empty.
    Ref<VolumeProfile> profile();
    /// Shows this one, and copies it if its own is asked for.
    void SetProfile(Ref<VolumeProfile> profile);

    static void Describe(Type<Volume>& type);

private:
    friend class VolumeManager;

    const VolumeProfile* shownProfile() const { return own_ ? own_.get() : shared_.Get(); }

    Ref<VolumeProfile> shared_;
    std::unique_ptr<VolumeProfile> own_;
};

/// The effects as a camera takes them: those of all its volumes, blended.
class VolumeStack {
public:
    /// With the values of the code as far as no volume overrides them.
    template <class T>
    const T& GetComponent() {
        return static_cast<const T&>(GetComponent(TypeOf<T>()));
    }
    const VolumeComponent& GetComponent(const TypeInfo& type) { return *Find(type).blended; }

private:
    friend class VolumeManager;

    struct Entry {
        std::unique_ptr<VolumeComponent> blended;
        /// Never changed.
        std::unique_ptr<VolumeComponent> initial;
    };
    Entry& Find(const TypeInfo& type);
    void Reset();

    std::vector<Entry> entries_;
    /// Those that are blended just now, the lowest first.
    std::vector<Volume*> volumes_;
};

class VolumeManager {
public:
    /// What the camera that was drawn last has taken.
    static VolumeStack& stack();

    /// Blends the effects for this camera.
    static void Update(const Camera& camera);
};

}  // namespace engine
