#pragma once

#include "engine/graphics/renderer.h"

namespace engine {

/// One look of a thing that has several.
struct LOD {
    /// The thing's height in the picture from which on it shows, as a share of the picture's.
    float screenRelativeTransitionHeight = 0.0f;
    std::vector<Ref<Renderer>> renderers;

    static void Describe(Type<LOD>& type);
};

/// Shows a thing in less detail where it looks small: for each camera the first of its looks that
/// it is large enough for, and none when it is too small for all.
class LODGroup : public Behaviour {
public:
    /// The finest first. They are taken as they are; a height below 0 fits always.
    void SetLODs(std::vector<LOD> lods);
    const std::vector<LOD>& GetLODs() const { return lods_; }

    /// Measures the thing anew. Only the first time, when it appears, that happens by itself.
    void RecalculateBounds();

    /// Has all groups choose what this camera shows.
    static void ChooseFor(const Camera& camera);

    static void Describe(Type<LODGroup>& type);

private:
    void Show();
    void Hide();
    void LeaveOut(bool isLeftOut) const;
    /// As a share of the picture's height.
    float HeightIn(const Camera& camera) const;

    std::vector<LOD> lods_;
    /// The middle of the thing and its longest side, as its object sees them.
    Vector3 center_;
    float size_ = 0.0f;
};

}  // namespace engine
