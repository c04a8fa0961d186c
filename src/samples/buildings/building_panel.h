#pragma once

#include "engine/audio/audio_source.h"
#include "engine/graphics/light.h"
#include "engine/text/rich_text.h"
#include "engine/widgets/slider.h"
#include "samples/buildings/building_manager.h"

namespace engine {
class Texture2D;
}  // namespace engine

namespace game {

/// Shows the player's building and floor on the screen. `panelKey` opens a panel with sliders for
/// light and sound, and pauses the game.
class BuildingPanel : public engine::Behaviour {
public:
    engine::Ref<BuildingManager> manager;
    /// `playerCollider` and `interactKey` are copied to the manager at the start.
    engine::Ref<engine::Collider> playerCollider;
    engine::KeyCode interactKey = engine::KeyCode::None;

    /// The light and the sound that the sliders change; each may be null.
    engine::Ref<engine::Light> sceneLight;
    engine::Ref<engine::AudioSource> ambientAudio;

    engine::KeyCode panelKey = engine::KeyCode::F1;
    engine::Ref<engine::Behaviour> settingsPanel;
    engine::Ref<engine::Slider> volumeSlider;
    /// Slider for the light's rotation about the vertical axis, in degrees relative to the light's
    /// direction at the start.
    engine::Ref<engine::Slider> lightYawSlider;
    engine::Ref<engine::Slider> intensitySlider;

    /// Key that switches between showing all floors and hiding those above the player, if
    /// `allowShowAllToggle` is set.
    engine::KeyCode showAllKey = engine::KeyCode::F5;
    bool allowShowAllToggle = false;
    /// The mode at the start: true to hide the floors above the player, false to show all floors.
    bool startCulled = false;
    /// Exactly one of these objects is active: `showAllIndicator` while
    /// `BuildingManager::showAllFloors` is set, otherwise `cullingIndicator`.
    engine::Ref<engine::GameObject> showAllIndicator;
    engine::Ref<engine::GameObject> cullingIndicator;
    engine::Ref<engine::RichText> modeLabel;

    /// Key that switches floor markers on and off for all buildings, if
    /// `BuildingManager::overrideMarkers` is set.
    engine::KeyCode markerKey = engine::KeyCode::F2;

    /// Key that shows and hides `toggleObject`.
    engine::KeyCode toggleKey = engine::KeyCode::None;
    engine::Ref<engine::GameObject> toggleObject;

    engine::Ref<engine::RichText> floorLabel;
    /// Image of the mouse pointer; null for that of the system.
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
};

}  // namespace game
