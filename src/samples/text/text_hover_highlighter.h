#pragma once

#include "engine/object/behaviour.h"
#include "engine/text/rich_text_base.h"

namespace game {

/// Gives the word under the pointer a random color whenever the pointer comes to another word, and
/// while Shift is held each letter as well. The colors last until the text changes.
class TextHoverHighlighter : public engine::Behaviour {
public:
    static void Describe(engine::Type<TextHoverHighlighter>& type);

private:
    void Awake();
    void LateUpdate();
    /// Gives the visible ones of these letters one color.
    void Paint(const engine::TextRange& letters);

    engine::Ref<engine::RichTextBase> textMesh_;
    int lastCharacterIndex_ = -1;
    int lastWordIndex_ = -1;
};

}  // namespace game
