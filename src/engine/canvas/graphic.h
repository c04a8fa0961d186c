#pragma once

#include "engine/canvas/quads.h"
#include "engine/math/color.h"
#include "engine/object/behaviour.h"
#include "engine/object/rect_transform.h"

namespace engine {

class Canvas;

/// Something to see within a rectangle of a canvas: a picture, a text.
/// The canvas keeps what `Fill` gave until the graphic or the size of its rectangle changes.
class Graphic : public Behaviour {
public:
    const Color& color() const { return color_; }
    void SetColor(const Color& color);

    /// Null for the material that the canvas draws pictures with.
    const Ref<Material>& material() const { return material_; }
    void SetMaterial(Ref<Material> material);

    /// The pointer finds it, and not what lies behind it.
    bool raycastTarget = true;

    RectTransform* rectTransform() const { return static_cast<RectTransform*>(transform()); }
    /// The nearest one around it, or null.
    Ref<Canvas> canvas() const;

    /// Has `Fill` called again before the next picture.
    void MarkGeometryChanged() { isGeometryChanged_ = true; }

    /// Adds its quads, in units of its rectangle with the pivot at (0, 0), in its own color. The
    /// canvas adds the alpha of the groups around it.
    virtual void Fill(Quads& quads) const = 0;

    static void Describe(Type<Graphic>& type);

private:
    friend class Canvas;

    Color color_ = Color::white;
    Ref<Material> material_;
    bool isGeometryChanged_ = true;
};

}  // namespace engine
