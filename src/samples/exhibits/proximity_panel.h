#pragma once

#include "engine/canvas/canvas_group.h"

namespace game {

/// A panel that appears when the camera is near and looks at it, and turns to face the camera.
/// Space shows and hides its details.
class ProximityPanel : public engine::Behaviour {
public:
    /// The camera has to come so near to the anchor.
    engine::Ref<engine::Transform> anchor;
    float range = 0.0f;
    /// It looks at the panel, or at this; may be null.
    engine::Ref<engine::Transform> lookTarget;
    /// That of the main camera when none is set.
    engine::Ref<engine::Transform> cameraTransform;

    bool visible = false;
    engine::Ref<engine::CanvasGroup> panel;
    bool faceCamera = true;

    /// May be null; then the hint is hidden.
    engine::Ref<engine::CanvasGroup> detailGroup;
    engine::Ref<engine::GameObject> hint;

    static void Describe(engine::Type<ProximityPanel>& type);

private:
    void Start();
    void Update();
    bool IsInView() const;
    void ShowDetail();
    void Turn();

    bool detailShown_ = false;
    /// 1 while it appears and stays, -1 while it fades and is gone.
    float fadeDirection_ = -1.0f;
    engine::Quaternion initialRotation_;
};

}  // namespace game
