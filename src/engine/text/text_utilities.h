#pragma once

#include "engine/text/rich_text_base.h"

namespace engine {

class Camera;

/// Finds the character, word, line or link at a point of the screen, for example under the pointer.
/// `point` is in pixels from the lower left corner. `camera` is the camera that shows the text, or
/// null for a text on an overlay canvas.
class TextUtilities {
public:
    /// Returns the character's index in `TextInfo::characterInfo`, or -1 if there is none. If
    /// `visibleOnly` is set, ignores spaces and other invisible characters.
    static int FindIntersectingCharacter(RichTextBase& text, Vector2 point,
                                         const Ref<Camera>& camera, bool visibleOnly);

    /// Returns the word's index in `TextInfo::wordInfo`, or -1 if there is none.
    static int FindIntersectingWord(RichTextBase& text, Vector2 point, const Ref<Camera>& camera);
    /// Returns the line's index in `TextInfo::lineInfo`, or -1 if there is none.
    static int FindIntersectingLine(RichTextBase& text, Vector2 point, const Ref<Camera>& camera);
    /// Returns the link's index in `TextInfo::linkInfo`, or -1 if there is none.
    static int FindIntersectingLink(RichTextBase& text, Vector2 point, const Ref<Camera>& camera);
};

}  // namespace engine
