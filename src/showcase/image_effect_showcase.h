#pragma once

#include "engine/graphics/volume/volume.h"
#include "engine/gui/gui.h"

namespace game {

/// Lists all image effects, which the profile of `volume` must contain, and the three effects of
/// the `ScreenEffectVolume`. Each of them is turned on and off with a letter key or a click.
/// Several can be on at the same time.
class ImageEffectShowcase : public engine::GUIBehaviour {
public:
    engine::Ref<engine::Volume> volume;

    static void Describe(engine::Type<ImageEffectShowcase>& type);

private:
    struct Switch {
        std::string name;
        /// Shows or hides the effect, by overriding its parameter in the volume.
        std::function<void(bool)> turn;
        bool isOn = false;
    };

    void Start();
    void Update();
    void OnGUI() override;
    static void Turn(Switch& effect);

    std::vector<Switch> switches_;
};

}  // namespace game
