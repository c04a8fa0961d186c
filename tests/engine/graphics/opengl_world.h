#pragma once

#include "engine/app/screen.h"
#include "engine/graphics/opengl/opengl_backend.h"
#include "engine/graphics/picture/overlay.h"
#include "engine/platform/system_window.h"
#include "test_world.h"

namespace engine {

/// A world that OpenGL renders without a window, at 64 x 64 pixels.
class OpenGlWorld : public TestWorld {
public:
    OpenGlWorld() {
        OpenOffScreenContext();
        Screen::display().picture = {64, 64, 60};
        GraphicsBackend::Set(std::make_unique<OpenGlBackend>());
    }
    ~OpenGlWorld() { EXPECT_EQ(glGetError(), static_cast<GLenum>(GL_NO_ERROR)); }

    /// Renders a frame, and returns the color of a pixel; (0, 0) is the lower left one.
    Color32 Look(int x, int y) {
        RunFrames(1);
        const Bitmap screen = GraphicsBackend::current().ReadScreen();
        return screen.pixels[static_cast<size_t>(y * screen.width + x)];
    }
};

inline bool IsNear(const Color& a, const Color& b) {
    return std::abs(a.r - b.r) + std::abs(a.g - b.g) + std::abs(a.b - b.b) < 0.03f;
}

inline int BrightnessOf(Color32 color) { return color.r + color.g + color.b; }

/// An overlay over the image of `camera`, or over the whole screen if `camera` is null.
class Sheet : public Behaviour, public Overlay {
public:
    Ref<Camera> camera;
    std::optional<Vector3> place;
    DrawList list;

    bool IsShownBy(const Camera* other) const override { return other == camera.Get(); }
    int overlayOrder() const override { return 0; }
    std::optional<Vector3> overlayPlace() const override { return place; }
    const DrawList& Draw() override { return list; }

    /// Replaces the overlay's content by a rectangle from pixel (16, 16) to (32, 48).
    void Paint(Color32 color, const DrawList::Paint& paint) {
        list.Clear();
        list.AddQuads(std::array{DrawVertex{{16, 16, 0}, color, {0, 0}},
                                 DrawVertex{{16, 48, 0}, color, {0, 1}},
                                 DrawVertex{{32, 48, 0}, color, {1, 1}},
                                 DrawVertex{{32, 16, 0}, color, {1, 0}}},
                      paint);
    }

    void Appear() { Show(*this); }
    void Vanish() { Hide(*this); }
    static void Describe(Type<Sheet>& type) {
        type.On<ShowCallback>(&Sheet::Appear);
        type.On<HideCallback>(&Sheet::Vanish);
    }
};

}  // namespace engine
