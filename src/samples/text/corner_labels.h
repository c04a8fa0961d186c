#pragma once

#include <string>

#include "engine/graphics/camera.h"
#include "engine/object/behaviour.h"
#include "engine/text/rich_text.h"
#include "engine/text/rich_text_3d.h"

namespace game {

enum class ScreenCorner { TopLeft = 0, BottomLeft = 1, TopRight = 2, BottomRight = 3 };

/// Base of labels that show the frame rate: in red below 10 frames per second, in orange below 30,
/// otherwise in green. They set the limit of the frame rate to 1000 or more, even for later scenes.
class FrameRateLabel : public engine::Behaviour {
public:
    /// Seconds of unscaled time between updates of the text.
    float updateInterval = 5.0f;
    /// Corner in which the label is. Other code may change it at any time.
    ScreenCorner anchor = ScreenCorner::TopRight;

    static void Describe(engine::Type<FrameRateLabel>& type);

protected:
    /// Shows the frame rate in `text`, and moves `text` to the corner `anchor`. Derived classes
    /// call this at most once, when they awake.
    void ShowIn(engine::Ref<engine::RichTextBase> text);
    virtual void PlaceAtCorner(ScreenCorner corner) = 0;

private:
    void Enable();
    void Update();

    engine::Ref<engine::RichTextBase> text_;
    ScreenCorner lastAnchor_ = ScreenCorner::TopRight;
    double lastInterval_ = 0.0;
    int frames_ = 0;
};

/// Shows the frame rate in a corner of the main camera's view. The text moves with the camera.
class CornerFrameRateLabel : public FrameRateLabel {
public:
    static void Describe(engine::Type<CornerFrameRateLabel>& type);

private:
    void Awake();
    void PlaceAtCorner(ScreenCorner corner) override;

    engine::Ref<engine::Camera> viewCamera_;
    engine::Ref<engine::RichText3D> label_;
};

/// Shows the frame rate in a corner of its object's rectangle, above the canvas's other elements.
class CanvasFrameRateLabel : public FrameRateLabel {
public:
    static void Describe(engine::Type<CanvasFrameRateLabel>& type);

private:
    void Awake();
    void PlaceAtCorner(ScreenCorner corner) override;

    engine::Ref<engine::RichText> label_;
};

/// Shows instructions in a corner of the main camera's view, as an overlay (see
/// `RichText3D::isOverlay`).
class CornerInstructionLabel : public engine::Behaviour {
public:
    ScreenCorner anchor = ScreenCorner::BottomLeft;
    std::string text;

    static void Describe(engine::Type<CornerInstructionLabel>& type);

private:
    void Awake();
};

}  // namespace game
