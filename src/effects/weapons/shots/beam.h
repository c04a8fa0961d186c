#pragma once

#include "engine/graphics/assets/texture.h"
#include "engine/graphics/line_renderer.h"
#include "engine/physics/physics.h"

namespace game {

/// Base of beams: a line that leads forwards from its object to the first obstacle. The
/// `LineRenderer` of the same object must use local space. Its material needs the property
/// `beamTexture`, a texture that repeats along the beam.
class Beam : public engine::Behaviour {
public:
    /// Bit mask of the layers that can stop the beam.
    int hitLayers = engine::Physics::defaultRaycastLayers;
    /// Length in units if the beam hits nothing.
    float maxLength = 0.0f;

    /// Repetitions of `beamTexture` per 10 units of length.
    float textureTiling = 0.0f;
    bool scrollTexture = false;
    /// Repetitions of `beamTexture` that scroll past per second, if `scrollTexture` is set.
    float scrollSpeed = 0.0f;

    /// Frames of an animation, used as the main texture one after another for `frameInterval`
    /// seconds each.
    std::vector<engine::Ref<engine::Texture2D>> frames;
    float frameInterval = 0.0f;

    /// Effect that is moved to the far end of the beam; may be null.
    engine::Ref<engine::Transform> impactEffect;
    /// Effect that is moved to the start of the beam; may be null.
    engine::Ref<engine::Transform> muzzleEffect;

    /// Returns the present length in units.
    float beamLength() const { return beamLength_; }

    static void Describe(engine::Type<Beam>& type);

protected:
    virtual void OnSpawned() = 0;
    virtual void OnDespawned();

    /// Returns the first collider in the beam's path within `maxLength`, if any.
    std::optional<engine::RaycastHit> CastRay() const;
    /// Sets the beam's length. Moves `impactEffect` to `impactPlace`, and `muzzleEffect` to the
    /// start of the beam.
    void SetBeamLength(float length, const engine::Vector3& impactPlace);
    /// Updates the line to the beam's length. Derived classes whose line isn't straight override
    /// this.
    virtual void ShowLength();
    /// Scrolls `beamTexture` to where it should be after `seconds` of scrolling. Does nothing if
    /// `scrollTexture` is false.
    void Scroll(float seconds);

    /// Shows the first frame of `frames`, and then changes the frame `repeatCount` times; with 0,
    /// the animation doesn't end. Does nothing if there are fewer than two frames.
    void RestartFrames(int repeatCount);
    /// Shows the frame with the index `frameIndex_`, and then sets `frameIndex_` to the index of
    /// the next frame.
    virtual void NextFrame();

    engine::Ref<engine::LineRenderer> line_;
    int frameIndex_ = 0;

private:
    void Awake();

    float beamLength_ = 0.0f;
    int frameTimerId_ = 0;
    /// Random offset of the texture, so that beams look different.
    float scrollPhase_ = 0.0f;
};

}  // namespace game
