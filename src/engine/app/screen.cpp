#include "engine/app/screen.h"

#include "engine/base/state.h"
#include "engine/math/mathf.h"

namespace engine {

namespace {

struct ScreenState {
    struct Request {
        Resolution picture;
        FullScreenMode mode;
    };

    Display display;
    std::optional<Request> request;
    Event<> changed;
    int vSyncCount = 1;
    int antiAliasing = 4;
    float renderScale = 1.0f;
};

}  // namespace

Resolution Screen::currentResolution() {
    auto& display = Screen::display();
    bool fillsScreen =
        display.mode == FullScreenMode::Exclusive || display.mode == FullScreenMode::Window;
    return fillsScreen ? display.picture : display.desktop;
}

void Screen::SetResolution(int width, int height, FullScreenMode mode, int refreshRate) {
    if (refreshRate == 0) refreshRate = display().desktop.refreshRate;
    State<ScreenState>().request = {{width, height, refreshRate}, mode};
}

void Screen::SetFullScreen(bool fullScreen) {
    auto& request = State<ScreenState>().request;
    if (!request) request = {display().picture, display().mode};
    request->mode = fullScreen ? FullScreenMode::Window : FullScreenMode::Windowed;
}

Display& Screen::display() { return State<ScreenState>().display; }

void Screen::BeginFrame() {
    auto& screen = State<ScreenState>();
    if (!screen.request) return;
    screen.display.picture = screen.request->picture;
    screen.display.mode = screen.request->mode;
    screen.request.reset();
    screen.changed.Invoke();
}

Event<>& Screen::changed() { return State<ScreenState>().changed; }

int QualitySettings::vSyncCount() { return State<ScreenState>().vSyncCount; }
void QualitySettings::SetVSyncCount(int count) { State<ScreenState>().vSyncCount = count; }

int QualitySettings::antiAliasing() { return State<ScreenState>().antiAliasing; }
void QualitySettings::SetAntiAliasing(int samples) { State<ScreenState>().antiAliasing = samples; }

float QualitySettings::renderScale() { return State<ScreenState>().renderScale; }
void QualitySettings::SetRenderScale(float scale) {
    State<ScreenState>().renderScale = Mathf::Clamp(scale, 0.25f, 1.0f);
}

}  // namespace engine
