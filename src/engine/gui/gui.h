#pragma once

#include <string_view>

#include "engine/graphics/texture.h"
#include "engine/math/rect.h"
#include "engine/object/behaviour.h"

namespace engine {

/// Draws on the screen by calls of `GUI`, anew in every frame, over all cameras and canvases.
class GUIBehaviour : public Behaviour {
public:
    static void Describe(Type<GUIBehaviour>& type);

protected:
    /// Runs twice a frame, after the cameras have drawn: first to find out what there is, then to
    /// draw it. What is to count once a frame asks `GUI::isRepaint`.
    virtual void OnGUI() = 0;

private:
    void Show();
    void Hide();
};

struct GUIStyle {
    /// In pixels.
    int fontSize = 13;
    Color textColor = Color::white;
};

enum class ScaleMode {
    StretchToFill = 0,
    /// Keeps its shape, in the middle of the rectangle.
    ScaleToFit = 2,
};

/// For `OnGUI` alone; elsewhere nothing shows. Rectangles are pixels from the top left corner of
/// the screen, with y going down.
class GUI {
public:
    static void Label(const Rect& rect, std::string_view text, const GUIStyle& style = {});
    static void DrawTexture(const Rect& rect, const Ref<Texture>& texture,
                            ScaleMode scaleMode = ScaleMode::StretchToFill);

    /// Where the pointer is; (0, 0) without a mouse.
    static Vector2 mousePosition();

    /// In the second of the frame's two runs.
    static bool isRepaint();
};

}  // namespace engine
