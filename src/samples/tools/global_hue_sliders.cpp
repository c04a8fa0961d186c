#include "samples/tools/global_hue_sliders.h"

#include "engine/base/time.h"
#include "engine/graphics/assets/shader.h"
#include "engine/object/describe.h"

namespace game {

using engine::Color;
using engine::Shader;

void GlobalHueSliders::Start() {
    for (const auto& slider : {firstSlider, secondSlider}) {
        if (!slider) continue;
        slider->SetMaxValue(1.0f);
        slider->SetMinValue(0.0f);
    }
    AddExtra();
}

void GlobalHueSliders::Update() {
    if (!firstSlider || !secondSlider) return;
    Shader::globals().SetColor("firstHue", Color::HSVToRGB(firstSlider->value(), 0.9f, 1.0f));
    Shader::globals().SetColor("secondHue", Color::HSVToRGB(secondSlider->value(), 0.8f, 1.0f));
    restartTimer_ -= engine::Time::deltaTime();
    if (restartTimer_ <= 0.0f) Restart();
}

void GlobalHueSliders::Restart() {
    if (effect) {
        effect->Clear();
        effect->Play();
    }
    AddExtra();
    restartTimer_ = restartInterval;
}

void GlobalHueSliders::AddExtra() {
    if (!effect || !extraPrefab) return;
    Instantiate(extraPrefab, effect->transform()->position(), effect->transform()->rotation());
}

void GlobalHueSliders::SetPart(int child, bool on) {
    if (!effect || child >= effect->transform()->childCount()) return;
    effect->transform()->GetChild(child)->gameObject()->SetActive(on);
    Restart();
}

void GlobalHueSliders::Describe(engine::Type<GlobalHueSliders>& type) {
    type.Base<Behaviour>();
    type.Field("effect", &GlobalHueSliders::effect);
    type.Field("extraPrefab", &GlobalHueSliders::extraPrefab);
    type.Field("firstSlider", &GlobalHueSliders::firstSlider);
    type.Field("secondSlider", &GlobalHueSliders::secondSlider);
    type.Field("restartInterval", &GlobalHueSliders::restartInterval);
    type.Method("SetPartOne", &GlobalHueSliders::SetPartOne);
    type.Method("SetPartTwo", &GlobalHueSliders::SetPartTwo);
    type.Method("SetPartThree", &GlobalHueSliders::SetPartThree);
    type.OnStart(&GlobalHueSliders::Start);
    type.OnUpdate(&GlobalHueSliders::Update);
}

}  // namespace game
