#pragma once

#include "engine/text/text_anchor.h"
#include "engine/text/text_renderer.h"

namespace engine {

/// A plain text in the world. A point of its font size is a tenth of a unit.
class TextMesh : public TextRenderer {
public:
    TextMesh();

    /// The point of the text that stands at the object's place.
    TextAnchor anchor() const { return anchor_; }
    void SetAnchor(TextAnchor anchor) { Set(anchor_, anchor); }

    static void Describe(Type<TextMesh>& type);

private:
    TextAlignment shownAlignment() const override { return AlignmentAt(anchor_); }

    TextAnchor anchor_ = TextAnchor::UpperLeft;
};

}  // namespace engine
