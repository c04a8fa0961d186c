#pragma once

#include "engine/object/behaviour.h"
#include "engine/object/rect_transform.h"
#include "engine/pointer/pointer_event.h"

namespace engine {

class Scrollbar;

/// Moves something long up and down behind the rectangle right around it: by wheel, by dragging
/// and, while this object or one below it has the focus, by the keys for it.
class ScrollRect : public Behaviour {
public:
    /// A text becomes as high as it needs to be.
    Ref<RectTransform> content;
    /// A vertical one, which hides while there is nothing to scroll. There may be none.
    Ref<Scrollbar> verticalScrollbar;

    /// Off for a list in which the keys move a cursor.
    bool followsKeys = true;

    /// How far the content's top lies above the view's, in units of the canvas.
    float offset() const { return offset_; }
    /// At once, and no farther than there is something to see.
    void ScrollTo(float offset);
    /// Glides, when it must, to where a child of the content is in view.
    void Reveal(const RectTransform& child);

    static void Describe(Type<ScrollRect>& type);

private:
    void Update();
    void FitText();
    void Place();
    void Scroll(const PointerEventData& event);
    void BeginDrag(const PointerEventData& event);
    void Drag(const PointerEventData& event);
    /// Taking part is enough to get the focus by a press.
    void Select() {}

    /// The pointer's height in the view.
    std::optional<float> FindHeight(const PointerEventData& event) const;

    bool HasFocus() const;
    void FollowKeys();

    /// The rectangle that the content shows in, and how far it can go there.
    const RectTransform& View() const;
    float Range() const;

    /// The width that a text was fitted to.
    float width_ = 0.0f;
    float offset_ = 0.0f;
    /// Where it glides to.
    float target_ = 0.0f;
    /// What the scrollbar was told; another value there is the player's.
    float shownValue_ = 0.0f;
    /// The height in the view at which the pointer has taken hold, less the offset at that moment.
    float grip_ = 0.0f;
};

}  // namespace engine
