#pragma once

#include <array>

#include "engine/math/rect.h"
#include "engine/object/transform.h"

namespace engine {

/// A rectangle in the interface, held by the rectangle of its parent: each corner keeps its
/// distance from an anchor, a point given as a share of the parent's width and height.
class RectTransform : public Transform {
public:
    RectTransform() : Transform(true) {}

    Vector2 anchorMin() const { return anchorMin_; }
    void SetAnchorMin(const Vector2& anchor);
    Vector2 anchorMax() const { return anchorMax_; }
    void SetAnchorMax(const Vector2& anchor);
    /// From the lower left anchor to the lower left corner.
    Vector2 offsetMin() const;
    void SetOffsetMin(const Vector2& offset);
    /// From the upper right anchor to the upper right corner.
    Vector2 offsetMax() const;
    void SetOffsetMax(const Vector2& offset);
    /// From the point between the anchors to the pivot.
    Vector2 anchoredPosition() const { return anchoredPosition_; }
    void SetAnchoredPosition(const Vector2& position);
    /// The size, less the distance between the anchors.
    Vector2 sizeDelta() const { return sizeDelta_; }
    void SetSizeDelta(const Vector2& size);
    /// The point of the rectangle, as a share of its size, that `localPosition` places.
    Vector2 pivot() const { return pivot_; }
    void SetPivot(const Vector2& pivot);

    /// About the pivot.
    Rect rect() const;
    /// Bottom left, top left, top right, bottom right, in the world.
    std::array<Vector3, 4> GetWorldCorners() const;

    static void Describe(Type<RectTransform>& type);

protected:
    void UpdateLayout() override;
    void KeepPosition() override;
    void CopyPlace(const Transform& other) override;

private:
    Rect ParentRect() const;
    /// The point between the anchors that the anchored position counts from.
    Vector2 AnchorPoint() const;

    Vector2 anchorMin_{0.5f, 0.5f};
    Vector2 anchorMax_{0.5f, 0.5f};
    Vector2 anchoredPosition_;
    Vector2 sizeDelta_{100.0f, 100.0f};
    Vector2 pivot_{0.5f, 0.5f};
    Vector2 size_{100.0f, 100.0f};
};

}  // namespace engine
