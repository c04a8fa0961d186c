#pragma once

#include <vector>

namespace engine {

template <class... Args>
class Event;

struct Resolution {
    int width = 0;
    int height = 0;
    int refreshRate = 0;

    bool operator==(const Resolution&) const = default;
};

/// Save files hold the numbers.
enum class FullScreenMode {
    Exclusive = 0,
    Window = 1,
    MaximizedWindow = 2,
    Windowed = 3,
};

/// What the game is shown on. The window keeps it up to date; a test or a headless run has no
/// window and sets what it needs.
struct Display {
    /// The size of the game's picture.
    Resolution picture{1920, 1080, 60};
    FullScreenMode mode = FullScreenMode::Windowed;
    float dpi = 96.0f;
    Resolution desktop{1920, 1080, 60};
    std::vector<Resolution> resolutions{{1280, 720, 60}, {1920, 1080, 60}};
    /// Whoever has started the game wants this size and mode: it changes neither.
    bool isFixed = false;
};

class Screen {
public:
    static int width() { return display().picture.width; }
    static int height() { return display().picture.height; }
    static float dpi() { return display().dpi; }
    static FullScreenMode fullScreenMode() { return display().mode; }
    /// A size may come several times, with different refresh rates; there may be none.
    static const std::vector<Resolution>& resolutions() { return display().resolutions; }
    /// The desktop's, or the game's own when it fills the screen.
    static Resolution currentResolution();

    /// From the next frame on, and as given, also when it is wider than the screen. Without a
    /// refresh rate the desktop's stays.
    static void SetResolution(int width, int height, FullScreenMode mode, int refreshRate = 0);
    static void SetFullScreen(bool fullScreen);

    static Display& display();

    /// The frame loop's call before each frame: what was set holds from here on.
    static void BeginFrame();

    /// Raised by `BeginFrame` when the game has set another size or mode, for the window to follow.
    static Event<>& changed();
};

/// What cameras put into their pictures.
struct PictureDetail {
    /// All that volumes do, with glow and blur.
    bool effects = true;
    bool glow = true;
    bool blur = true;
    bool fog = true;
    bool shadows = true;
    bool smoothEdges = true;

    bool operator==(const PictureDetail&) const = default;
};

/// Low shadows have the same soft edges as high ones but less exact outlines, for a third of the
/// work.
enum class ShadowResolution { Low = 0, High = 1 };

class QualitySettings {
public:
    /// Has the picture give way where the machine is slow. The first step looks nearly as good and
    /// takes a fraction of the time where no graphics card draws: 540 rows, edges smoothed
    /// afterwards, low shadows. Further ones leave 480 rows, 432, and nothing out of focus. 0 is
    /// the whole picture.
    static void PreferSpeed(int step = 1);
    static constexpr int lastSpeedStep = 4;

    static const PictureDetail& detail();
    static void SetDetail(const PictureDetail& detail);

    /// 0 leaves the light as it is, 0.5 makes it half as bright again, -0.5 half as bright.
    static float brightness();
    static void SetBrightness(float brightness);

    /// How many refreshes of the screen a picture stays; 0 doesn't wait for the screen.
    static int vSyncCount();
    static void SetVSyncCount(int count);

    /// At how many points each pixel of a camera's picture is drawn, so that the edges of things
    /// are smooth: 4, or 0 to smooth them in the finished picture.
    static int antiAliasing();
    static void SetAntiAliasing(int samples);

    /// Whether far things are out of focus where a camera says so. What the player has chosen in
    /// `detail` counts besides.
    static bool hasFocus();

    static ShadowResolution shadowResolution();
    static void SetShadowResolution(ShadowResolution resolution);

    /// In how many rows of pixels the world is drawn at most, before it fills the screen: 0 for as
    /// many as that has. The interface stays sharp.
    static int renderHeight();
    static void SetRenderHeight(int rows);
};

}  // namespace engine
