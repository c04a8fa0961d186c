#pragma once

#include "engine/app/cursor.h"
#include "engine/audio/audio_source.h"
#include "engine/graphics/light.h"
#include "engine/text/rich_text.h"
#include "engine/widgets/slider.h"
#include "samples/buildings/building_manager.h"

namespace engine {
class Texture2D;
}  // namespace engine

namespace game {

/// Says in a corner of the screen where the player is, and has a panel with sliders for light and
/// sound, during which the game stands still. It also sets the manager up.
class BuildingPanel : public engine::Behaviour {
public:
    engine::Ref<BuildingManager> manager;
    /// The manager gets both.
    engine::Ref<engine::Collider> playerCollider;
    engine::KeyCode interactKey = engine::KeyCode::None;

    /// What the sliders change; each may be null.
    engine::Ref<engine::Light> sceneLight;
    engine::Ref<engine::AudioSource> ambientAudio;

    engine::KeyCode panelKey = engine::KeyCode::F1;
    engine::Ref<engine::Behaviour> settingsPanel;
    engine::Ref<engine::Slider> volumeSlider;
    /// In degrees from where the light stands at the start.
    engine::Ref<engine::Slider> lightYawSlider;
    engine::Ref<engine::Slider> intensitySlider;

    /// Shows all floors, or those up to the player's own.
    engine::KeyCode showAllKey = engine::KeyCode::F5;
    bool allowShowAllToggle = false;
    bool startCulled = false;
    /// One of the two is on.
    engine::Ref<engine::GameObject> showAllIndicator;
    engine::Ref<engine::GameObject> cullingIndicator;
    engine::Ref<engine::RichText> modeLabel;

    /// Switches the markers of all floors off and on.
    engine::KeyCode markerKey = engine::KeyCode::F2;

    engine::KeyCode toggleKey = engine::KeyCode::None;
    engine::Ref<engine::GameObject> toggleObject;

    engine::Ref<engine::RichText> floorLabel;
    /// Null for the system's own.
    engine::Ref<engine::Texture2D> cursorTexture;
    engine::Vector2 cursorHotspot;

    static void Describe(engine::Type<BuildingPanel>& type);

private:
    void Start();
    void Enable();
    void Disable();
    void Update();
    bool isPanelOpen() const { return settingsPanel && settingsPanel->isActiveAndEnabled(); }
    void ShowPanel(bool isShown);
    void ApplySliders();
    void ShowAllFloors(bool isOn);

    float baseLightYaw_ = 0.0f;
    engine::CursorLockMode lockStateBefore_ = engine::CursorLockMode::None;
};

}  // namespace game
