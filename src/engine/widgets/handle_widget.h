#pragma once

#include "engine/widgets/widget.h"

namespace engine {

/// A handle that the pointer moves along a track: the rectangle right around the handle.
class HandleWidget : public Widget {
public:
    Ref<RectTransform> handleRect;
    /// From bottom to top; else from left to right.
    bool isVertical = false;

    static void Describe(Type<HandleWidget>& type);

protected:
    /// Puts the handle `share` of its way along, where it covers `size` of the track.
    void PlaceHandle(float share, float size);

    /// The pointer has moved the handle so far along its way, 0 to 1.
    virtual void SlideTo(float share) = 0;

private:
    void PointerDown(const PointerEventData& event);
    void Drag(const PointerEventData& event);
    /// The place along the track, as a share of its length.
    std::optional<float> FindPlace(const PointerEventData& event) const;

    float start_ = 0.0f;
    float size_ = 0.0f;
    /// From the handle's middle to where the pointer holds it, as a share of the track.
    float grip_ = 0.0f;
};

}  // namespace engine
