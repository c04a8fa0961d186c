#pragma once

#include <optional>
#include <vector>

#include "engine/graphics/opengl/blitter.h"
#include "engine/graphics/opengl/light_buffer.h"
#include "engine/graphics/opengl/looks.h"
#include "engine/graphics/opengl/post_processing.h"
#include "engine/graphics/opengl/screen_overlays.h"
#include "engine/graphics/opengl/shadow_texture.h"
#include "engine/graphics/picture/graphics_backend.h"

namespace engine {

/// Draws with OpenGL 3.3, in the context that is current when it is made. That one must outlive it.
///
/// Light is caught in linear numbers without an upper end, camera by camera, and only then becomes
/// the colors of the screen. What lies over a picture comes after that, in its own colors.
class OpenGlBackend : public GraphicsBackend {
public:
    void BeginScreen(int width, int height) override;
    void Draw(const CameraPicture& picture) override;
    void Run(const CommandBuffer& commands) override;
    void DrawOver(const DrawList& list, const Ref<RenderTexture>& target) override;
    void EndScreen(std::span<const DrawList* const> lists) override;
    Bitmap ReadScreen() override;
    void Prepare() override { rehearsal_.Begin(); }
    bool isReady() const override { return !isPatient || !rehearsal_.isOn(); }
    void Forget() override;

    /// False when no graphics card draws but the processor, for which each pixel is work, and where
    /// a pixel can't be caught at several points.
    bool isAccelerated() const;

    /// Draws the screen into these pixels of the window, and makes the others black. Returns when
    /// all of that is done.
    void ShowInWindow(const Rect& pixels);

    /// Leaves out what it is told to draw, for frames that nobody looks at.
    bool isIdle = false;

    /// Has `Prepare` take its time, for a window that answers and moves meanwhile. Without that all
    /// pictures are whole.
    bool isPatient = false;

private:
    /// Draws it whole, or as far as a rehearsal wants to see.
    void DrawPicture(const CameraPicture& picture);
    GLuint FramebufferOf(const Ref<RenderTexture>& target);
    /// A picture of the world that is smaller than the screen waits until something is drawn over
    /// it: mostly that is the last step to the window, which enlarges it on the way.
    void FillScreen();
    /// The world and what lies over it.
    void DrawScreen(GLuint target, const Rect& pixels);
    opengl::LightBuffer& LightBufferFor(const CameraPicture& picture);

    /// What the camera shows of the world, over what the target shows or in its place.
    void DrawWorld(const CameraPicture& picture, GLuint target);
    opengl::Recipe Describe(const CameraPicture& picture);
    /// Gives the buffer with the light that the camera has caught.
    opengl::LightBuffer& DrawLight(const CameraPicture& picture);
    /// Has the light changed on its way.
    void DrawChanged(const CameraPicture& picture, GLuint target);
    /// Turns the light into colors, over what the target shows or in its place. A target for light
    /// gets it as it is.
    void Finish(GLuint light, opengl::LightBuffer& buffer, const CameraPicture& picture,
                GLuint target);
    void DrawOver(const DrawList& list, GLuint target, const Rect& pixels,
                  const Matrix4x4& worldToPicture, const Color& gain = Color::white);

    /// A picture of the world that fills its place, as it was drawn last.
    struct Drawn {
        GLuint target;
        Rect pixels;
        opengl::Recipe recipe;
        /// Made when it came out the same twice.
        std::optional<opengl::Surface> copy;
        int idleFrames = 0;
    };

    RenderTexture screen_{1, 1};
    opengl::Textures textures_;
    opengl::Rehearsal rehearsal_;
    opengl::Looks looks_{textures_, rehearsal_};
    opengl::Geometry geometry_;
    opengl::PictureBlock block_;
    std::vector<opengl::LightBuffer> lightBuffers_;
    std::vector<Drawn> drawn_;
    /// Made with the first shadow.
    std::optional<opengl::ShadowTexture> shadows_;
    opengl::PostProcessing postProcessing_{rehearsal_};
    opengl::Blitter blitter_{textures_, looks_};
    opengl::ScreenOverlays overlays_{looks_, geometry_, block_};
    /// The picture that waits to fill the screen, or 0.
    GLuint waiting_ = 0;
    std::vector<Matrix4x4> places_;
};

}  // namespace engine
