#pragma once

#include "engine/text/rich_text_base.h"

namespace engine {

class Camera;

/// Finds what of a text lies under a point of the screen, in pixels; -1 for nothing. The camera is
/// the one that shows the text, null for a canvas that lies over the screen.
class TextUtilities {
public:
    /// An index into `characterInfo`. Spaces count unless only visible ones do.
    static int FindIntersectingCharacter(RichTextBase& text, Vector2 point,
                                         const Ref<Camera>& camera, bool visibleOnly);

    // Indices into `wordInfo`, `lineInfo` and `linkInfo`.

    static int FindIntersectingWord(RichTextBase& text, Vector2 point, const Ref<Camera>& camera);
    static int FindIntersectingLine(RichTextBase& text, Vector2 point, const Ref<Camera>& camera);
    static int FindIntersectingLink(RichTextBase& text, Vector2 point, const Ref<Camera>& camera);
};

}  // namespace engine
