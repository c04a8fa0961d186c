#pragma once

#include <optional>

#include "engine/graphics/picture/overlay.h"
#include "engine/gui/gui.h"
#include "engine/object/life_cycle.h"

namespace engine {

/// Why `OnGUI` runs.
enum class GUIEvent { None, Press, Drag, Release, Key, Layout, Repaint };

/// What lies over everything else: all that the frame's last run has drawn.
class GUISheet : public Overlay {
public:
    GUISheet();
    ~GUISheet() override;

    bool IsShownBy(const Camera* camera) const override { return !camera; }
    int overlayOrder() const override;
    const DrawList& Draw() override;

    /// The calls that follow are this one's.
    void Begin(const GUIBehaviour& behaviour);

    /// A button, toggle or slider as the run sees it.
    struct Control {
        bool isHovered = false;
        /// The mouse's left button went down on it and wasn't released before this run.
        bool isHeld = false;
        bool isClicked = false;
    };
    Control AddControl(const Rect& rect);

    void AddText(const Rect& rect, std::string_view text, const GUIStyle& style);
    void AddBox(const Rect& rect, Color32 color);
    void AddPicture(const Rect& rect, const Ref<Texture>& texture, Color32 color);

    TextLayout Arrange(const Rect& rect, std::string_view text, const GUIStyle& style);

    UpdateList behaviours{"OnGUI"};
    GUIEvent event = GUIEvent::None;
    /// What is left of the area for `GUILayout`.
    Rect area;
    /// Makes it the whole screen.
    void ResetArea();

private:
    void Run(GUIEvent event);
    void RunEvents();

    /// By the component that calls, and the place among its calls.
    struct ControlId {
        uint32_t serial = 0;
        int index = 0;
        bool operator==(const ControlId&) const = default;
    };

    ControlId next_;
    std::optional<ControlId> held_;
    Ref<Font> font_;
    DrawList list_;
    int frame_ = 0;
};

}  // namespace engine
