#include "ui/screen_fader.h"

#include "core/engine_utilities.h"
#include "engine/base/time.h"
#include "engine/graphics/passes/graphics.h"
#include "engine/object/describe.h"
#include "input/input_actions.h"
#include "ui/clip_panel.h"
#include "ui/graphic_fader.h"
#include "ui/message_popup.h"

namespace game {

using engine::GameObject;
using engine::Ref;

namespace {

void SetActive(Ref<GameObject> ScreenFader::*sign, bool active) {
    if (auto screen = ScreenFader::Instance()) {
        EngineUtilities::SetActiveIfChanged((*screen).*sign, active);
    }
}

}  // namespace

void ScreenFader::Describe(engine::Type<ScreenFader>& type) {
    type.Base<PersistentSingleton<ScreenFader>>();
    type.Field("fader", &ScreenFader::fader);
    type.Field("popupTemplate", &ScreenFader::popupTemplate);
    type.Field("indicator", &ScreenFader::indicator);
    type.Field("topIndicator", &ScreenFader::topIndicator);
    type.Field("togglePanel", &ScreenFader::togglePanel);
    type.Field("loadingPanel", &ScreenFader::loadingPanel);
    type.OnUpdate(&ScreenFader::Update);
}

void ScreenFader::Initialize() {
    for (auto& popup : popupCopies) popup = Instantiate(popupTemplate, transform());
    topIndicator->transform()->SetAsLastSibling();
}

void ScreenFader::Update() {
    if (fader->paused) WaitForGraphics();
    if (!togglePanel || !InputActions::IsToggleLongPressed()) return;
    togglePanel->SetActive(!togglePanel->activeSelf());
}

void ScreenFader::WaitForGraphics() {
    constexpr float secondsToLoadingPanel = 0.3f;
    fader->paused = !engine::Graphics::isReady();
    if (!fader->paused) {
        if (loadingPanel->IsActive()) loadingPanel->PlayHide();
        return;
    }
    waitSeconds_ += engine::Time::deltaTime();
    if (waitSeconds_ > secondsToLoadingPanel && !loadingPanel->IsActive()) ShowLoadingPanel();
}

void ScreenFader::FadeOut(float seconds) {
    if (auto screen = Instance()) screen->fader->FadeOut(seconds);
}
void ScreenFader::FadeIn(float seconds) {
    const auto screen = Instance();
    if (!screen) return;
    screen->fader->FadeIn(seconds);
    // Let the driver prepare the graphics before the fade begins. A fade of 0 seconds has already
    // ended and shows the screen, so there is nothing to wait for.
    if (!screen->fader->IsDone()) engine::Graphics::Prepare();
    screen->waitSeconds_ = 0.0f;
    screen->WaitForGraphics();
}
bool ScreenFader::IsFadeDone() {
    const auto screen = Instance();
    return screen && screen->fader->IsDone();
}
float ScreenFader::FadeDuration() {
    const auto screen = Instance();
    return screen ? screen->fader->Duration() : 0.0f;
}

void ScreenFader::ShowLoadingPanel() {
    if (auto screen = Instance()) screen->loadingPanel->Show({0.5f, 0.5f, 0.5f});
}

void ScreenFader::ShowMessage(const LocalizedText& text, float hold) {
    if (auto screen = Instance()) screen->popupTemplate->Show(text, hold);
}
void ScreenFader::CloseMessage() {
    if (auto screen = Instance()) screen->popupTemplate->Close();
}
void ScreenFader::ShowSecondMessage(const LocalizedText& text, float hold) {
    if (auto screen = Instance()) screen->popupCopies[0]->Show(text, hold);
}

void ScreenFader::ShowIndicator() { SetActive(&ScreenFader::indicator, true); }
void ScreenFader::HideIndicator() { SetActive(&ScreenFader::indicator, false); }
void ScreenFader::ShowTopIndicator() { SetActive(&ScreenFader::topIndicator, true); }
void ScreenFader::HideTopIndicator() { SetActive(&ScreenFader::topIndicator, false); }

}  // namespace game
