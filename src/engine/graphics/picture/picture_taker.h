#pragma once

#include "engine/graphics/picture/picture.h"
#include "engine/graphics/picture/scene_parts.h"

namespace engine {

/// Puts together what a camera shows.
class PictureTaker {
public:
    /// What was taken last.
    CameraPicture picture;

    /// Takes what the camera sees now, up to the first overlays that other things lie over.
    void Take(const Camera& camera);
    /// Whether there are such things.
    bool hasMore() const { return next_ < parts_.seen().size(); }
    /// Takes those, as another picture over this one. Nobody changes it.
    void TakeMore();

    /// Has all who change what the camera shows add their passes.
    void TakePasses(const Camera& camera);
    /// Others may use the picture's `light`.
    void ReleaseLight();

private:
    void TakeColorTexture(const Camera& camera);
    void TakeLights(const Camera& camera);
    /// Leaves out what the player does without.
    void FollowSettings();
    /// Fills the picture's `draws` and `overlays` with what comes next.
    void TakeParts();
    /// Adds what projectors throw onto the solid things.
    void TakeProjections();

    SceneParts parts_;
    /// The first of the seen ones that wasn't taken yet.
    size_t next_ = 0;
    Ref<Shader> replacement_;
};

}  // namespace engine
