#pragma once

#include "effects/lights/environment/environment_presets.h"
#include "engine/scene/scene_manager.h"

namespace game {

/// Has keys change the `EnvironmentPresets` below its object:
///
/// - in the scene `environment_looks` 1 to 4 give a look, 5 to 7 the weather, 8, 9 and 0 an effect
/// of the camera
/// - in the scene `environment_lamps` Z lights the lamps and puts them out
/// - T goes from one of them to the other, Escape leaves the full screen
class DemoKeyboardController : public engine::Behaviour {
public:
    static void Describe(engine::Type<DemoKeyboardController>& type);

private:
    void OnEnable();
    void OnDisable();
    void Start();
    void Update();
    void OnSceneLoaded(engine::Scene scene, engine::LoadSceneMode mode);

    engine::Ref<EnvironmentPresets> presets_;
    bool isAmongLooks_ = false;
    bool isAmbienceOn_ = false;
};

}  // namespace game
