#include "effects/lights/environment/demo_keyboard_controller.h"

#include "engine/app/cursor.h"
#include "engine/app/screen.h"
#include "engine/base/event.h"
#include "engine/input/input.h"

namespace game {

using engine::Input;
using engine::KeyCode;
using engine::SceneManager;

namespace {

constexpr std::string_view looksScene = "effects/environment_looks";
constexpr std::string_view lampsScene = "effects/environment_lamps";

struct Key {
    KeyCode key;
    void (EnvironmentPresets::*call)(int);
    int number;
};
constexpr Key keys[] = {
    {KeyCode::Digit1, &EnvironmentPresets::Apply, 0},
    {KeyCode::Digit2, &EnvironmentPresets::Apply, 1},
    {KeyCode::Digit3, &EnvironmentPresets::Apply, 2},
    {KeyCode::Digit4, &EnvironmentPresets::Apply, 3},
    {KeyCode::Digit5, &EnvironmentPresets::SetIntensityLevel, 1},
    {KeyCode::Digit6, &EnvironmentPresets::SetIntensityLevel, 2},
    {KeyCode::Digit7, &EnvironmentPresets::SetIntensityLevel, 3},
    {KeyCode::Digit8, &EnvironmentPresets::SetProfile, 0},
    {KeyCode::Digit9, &EnvironmentPresets::SetProfile, 1},
    {KeyCode::Digit0, &EnvironmentPresets::SetProfile, 2},
};

}  // namespace

void DemoKeyboardController::OnEnable() {
    SceneManager::sceneLoaded().AddListener(this, &DemoKeyboardController::OnSceneLoaded);
}

void DemoKeyboardController::OnDisable() {
    SceneManager::sceneLoaded().RemoveListener(this, &DemoKeyboardController::OnSceneLoaded);
}

void DemoKeyboardController::Start() {
    isLooksScene_ = SceneManager::GetActiveScene().name() == looksScene;
}

void DemoKeyboardController::OnSceneLoaded(engine::Scene scene, engine::LoadSceneMode) {
    presets_ = GetComponentInChildren<EnvironmentPresets>();
    if (!presets_) return;
    presets_->Apply(0);
    presets_->SetAmbience(false);
    if (scene.name() != lampsScene) return;
    presets_->SetIntensityLevel(3);
    presets_->SetToggle(true);
    isAmbienceOn_ = false;
}

void DemoKeyboardController::Update() {
    if (Input::GetKeyDown(KeyCode::T)) {
        SceneManager::LoadScene(isLooksScene_ ? lampsScene : looksScene);
    }
    for (const auto& [key, call, number] : keys) {
        if (isLooksScene_ && presets_ && Input::GetKeyDown(key)) ((*presets_).*call)(number);
    }
    if (!isLooksScene_ && presets_ && Input::GetKeyDown(KeyCode::Z)) {
        isAmbienceOn_ = !isAmbienceOn_;
        presets_->SetAmbience(isAmbienceOn_);
        presets_->SetToggle(!isAmbienceOn_);
    }
    if (Input::GetKeyDown(KeyCode::Escape)) {
        engine::Screen::SetFullScreen(false);
        engine::Cursor::SetVisible(true);
    }
}

void DemoKeyboardController::Describe(engine::Type<DemoKeyboardController>& type) {
    type.Base<Behaviour>();
    type.OnEnable(&DemoKeyboardController::OnEnable);
    type.OnDisable(&DemoKeyboardController::OnDisable);
    type.OnStart(&DemoKeyboardController::Start);
    type.OnUpdate(&DemoKeyboardController::Update);
}

}  // namespace game
