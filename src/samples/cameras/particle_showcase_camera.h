#pragma once

#include <vector>

#include "engine/gui/gui.h"
#include "engine/particles/particle_system.h"
#include "samples/cameras/drag_orbit.h"
#include "samples/tools/prefab_cycler.h"

namespace game {

/// Turns round an effect, and has a panel to choose another one, to begin it anew and to give it
/// another hue.
class ParticleShowcaseCamera : public engine::GUIBehaviour, public DragOrbit, public PrefabStand {
public:
    ParticleShowcaseCamera() : DragOrbit(5.0f) {}

    /// From the target to the point that it looks at.
    engine::Vector3 targetOffset;
    /// What the hue slider lies on.
    engine::Ref<engine::Texture2D> hueTexture;

    /// Goes on by `step` and shows that effect, in its own colors. Gives how many particle systems
    /// it has.
    int Show(int step);

    static void Describe(engine::Type<ParticleShowcaseCamera>& type);

protected:
    void OnGUI() override;

private:
    /// What a particle system's first color keeps in any hue.
    struct ShowcaseColor {
        engine::Ref<engine::ParticleSystem> system;
        float saturation;
        float value;
        float alpha;
    };

    void Start();
    void LateUpdate();
    void Disable();
    void ApplyHue();

    float panelScale_ = 1.0f;
    float hue_ = 0.0f;
    std::vector<ShowcaseColor> baseColors_;
};

}  // namespace game
