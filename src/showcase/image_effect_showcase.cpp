#include "showcase/image_effect_showcase.h"

#include "engine/input/input.h"
#include "rendering/image_effects/image_effect.h"
#include "rendering/image_effects/screen_effect.h"

namespace game {

using namespace engine;

void ImageEffectShowcase::Start() {
    const auto profile = volume->profile();
    for (const ImageEffectInfo& info : ImageEffectList()) {
        auto& isOn = ImageEffect::In(*profile, info.name)->Get<bool>("isOn");
        switches_.push_back({info.name, [&isOn](bool on) { isOn.Override(on); }});
    }
    auto& screen = *profile->Add<ScreenEffectVolume>();
    switches_.push_back({"Rush", [&](bool on) { screen.rush.Override(on ? 1.0f : 0.0f); }});
    switches_.push_back({"Frost", [&](bool on) { screen.frost.Override(on ? 0.5f : 0.0f); }});
    switches_.push_back({"Greyness", [&](bool on) { screen.greyness.Override(on ? 0.9f : 0.0f); }});
}

void ImageEffectShowcase::Turn(Switch& effect) {
    effect.isOn = !effect.isOn;
    effect.turn(effect.isOn);
}

void ImageEffectShowcase::Update() {
    for (size_t i = 0; i < switches_.size(); ++i) {
        const auto key = static_cast<KeyCode>(static_cast<int>(KeyCode::A) + static_cast<int>(i));
        if (Input::GetKeyDown(key)) Turn(switches_[i]);
    }
}

void ImageEffectShowcase::OnGUI() {
    constexpr float row = 24.0f;
    for (size_t i = 0; i < switches_.size(); ++i) {
        Switch& effect = switches_[i];
        const Rect place{16.0f, 16.0f + row * static_cast<float>(i), 180.0f, row - 4.0f};
        const std::string text = std::string(1, static_cast<char>('A' + i)) + "  " + effect.name;
        if (GUI::Toggle(place, effect.isOn, text) != effect.isOn) Turn(effect);
    }
}

void ImageEffectShowcase::Describe(Type<ImageEffectShowcase>& type) {
    type.Base<GUIBehaviour>();
    type.Field("volume", &ImageEffectShowcase::volume);
    type.OnStart(&ImageEffectShowcase::Start);
    type.OnUpdate(&ImageEffectShowcase::Update);
}

}  // namespace game
