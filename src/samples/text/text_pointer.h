#pragma once

#include "engine/graphics/camera.h"
#include "engine/text/rich_text_base.h"

namespace game {

/// The mouse over a text, as it is now. What isn't there is -1.
class TextPointer {
public:
    explicit TextPointer(engine::RichTextBase& text);

    /// Over the text's rectangle. A `TextMesh` has none.
    bool isInside() const;

    /// Letters and sprites that can be seen.
    int FindCharacter() const;
    int FindWord() const;
    int FindLine() const;
    int FindLink() const;

    /// Where it is on the text's plane; the text's own place when it looks past that.
    engine::Vector3 place() const;

private:
    engine::RichTextBase& text_;
    /// In pixels.
    engine::Vector2 point_;
    /// The one that shows the text; null for a text that lies over the screen.
    engine::Ref<engine::Camera> camera_;
};

}  // namespace game
