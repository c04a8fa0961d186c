#pragma once

#include <string_view>

#include "engine/graphics/assets/texture.h"
#include "engine/math/rect.h"
#include "engine/object/behaviour.h"
#include "engine/text/text_layout.h"

namespace engine {

/// Draws on the screen by calls of `GUI`, anew in every frame, over all cameras and canvases.
class GUIBehaviour : public Behaviour {
public:
    static void Describe(Type<GUIBehaviour>& type);

protected:
    /// Runs after the cameras have drawn: once for each thing that the player did in this frame
    /// with a key or the mouse, then once to find out what there is, and once to draw it. What is
    /// to count once a frame asks `GUI::isRepaint`.
    virtual void OnGUI() = 0;

private:
    void Show();
    void Hide();
    void Run();
};

struct GUIStyle {
    /// In pixels.
    int fontSize = 13;
    Color textColor = Color::white;
    TextAlignment alignment = TextAlignment::TopLeft;

    GUIStyle() = default;
    /// A copy of the one that "label", "button" or "toggle" stands for. Another name is an `Error`.
    explicit GUIStyle(std::string_view name);
};

enum class ScaleMode {
    StretchToFill = 0,
    /// Keeps its shape, in the middle of the rectangle.
    ScaleToFit = 2,
};

/// For `OnGUI` alone; elsewhere nothing shows. Rectangles are pixels from the top left corner of
/// the screen, with y going down.
///
///     if (GUI::Button({10, 10, 100, 30}, "Next")) Change(1);
///     speed_ = GUI::HorizontalSlider({10, 50, 100, 12}, speed_, 0.0f, 2.0f);
///
/// The mouse works on a control from where its left button goes down until it goes up. The control
/// is known by its place among the calls: those before it must be the same in each run of a frame.
class GUI {
public:
    /// Where the rectangle is too low for a second line, the first one runs on to the right.
    static void Label(const Rect& rect, std::string_view text, const GUIStyle& style = {});
    static void DrawTexture(const Rect& rect, const Ref<Texture>& texture,
                            ScaleMode scaleMode = ScaleMode::StretchToFill);

    /// True once for each click: pressed and released on it.
    static bool Button(const Rect& rect, std::string_view text);

    /// Gives `on`, or the other one after a click.
    static bool Toggle(const Rect& rect, bool on, std::string_view text);

    /// Give `value`, or the one to which its handle was dragged; either end may be the greater one.
    /// The handle runs along the upper or the left edge of the rectangle, all of which can be
    /// pressed.
    static float HorizontalSlider(const Rect& rect, float value, float left, float right);
    static float VerticalSlider(const Rect& rect, float value, float top, float bottom);

    /// Where the pointer is; (0, 0) without a mouse.
    static Vector2 mousePosition();

    /// In the last of the frame's runs.
    static bool isRepaint();

    /// For who wants buttons as large on all screens: 2 where there are 400 dots an inch, and never
    /// less than 1.
    static float panelScale();
};

}  // namespace engine
