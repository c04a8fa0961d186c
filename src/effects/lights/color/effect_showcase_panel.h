#pragma once

#include "engine/graphics/environment.h"
#include "engine/graphics/light.h"
#include "engine/graphics/reflection_probe.h"
#include "engine/gui/gui.h"

namespace game {

/// Shows effects one by one, by day and by night, and recolors them. Left and right go through
/// them, down switches the light; there are buttons for all that too.
class EffectShowcasePanel : public engine::GUIBehaviour {
public:
    /// Made anew for each effect. The stage has an `EffectAnchorSpawner`, the holder carries the
    /// effect.
    engine::Ref<engine::GameObject> stagePrefab;
    engine::Ref<engine::GameObject> holderPrefab;
    std::vector<engine::Ref<engine::GameObject>> effects;
    /// Which of them comes first.
    int startOffset = 0;

    /// The light of the day, and those that take its place.
    engine::Ref<engine::Light> mainLight;
    std::vector<engine::Ref<engine::Light>> extraLights;
    engine::Ref<engine::ReflectionProbe> probe;
    /// A darker night.
    bool lowAmbient = false;

    /// All hues, from 0 to 360 degrees.
    engine::Ref<engine::Texture2D> hueBar;
    engine::Color labelColor = engine::Color::red;

    /// Goes on by so many effects. After the last one comes the first.
    void Change(int step);
    /// Has the effect begin again.
    void Replay();

    static void Describe(engine::Type<EffectShowcasePanel>& type);

private:
    void Start();
    void OnGUI() override;
    void ToggleNight();
    void SetHue(float hue);
    /// All copies in the scene, since some have left their stage meanwhile.
    static void DestroyClones();

    size_t index_ = 0;
    engine::Ref<engine::GameObject> stageInstance_;
    engine::Ref<engine::GameObject> holderInstance_;
    engine::GUIStyle labelStyle_;
    float uiScale_ = 1.0f;
    float hue_ = 0.0f;
    /// An arrow key counts once until one is released.
    bool keyLatch_ = false;

    bool isNight_ = false;
    struct Daylight {
        float intensity = 0.0f;
        engine::Quaternion rotation;
        engine::LightShadows shadows = engine::LightShadows::None;
        engine::RenderSettings environment;
    };
    Daylight day_;
};

}  // namespace game
