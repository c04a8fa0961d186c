#pragma once

#include "engine/text/rich_text.h"
#include "engine/text/text_anchor.h"

namespace engine {

/// A plain text on a canvas.
class Text : public RichText {
public:
    Text() { SetRichText(false); }

    /// The corner, side or middle of its rectangle that the text keeps to.
    TextAnchor alignment() const { return alignment_; }
    void SetAlignment(TextAnchor alignment) { Set(alignment_, alignment); }

    static void Describe(Type<Text>& type);

private:
    TextAlignment shownAlignment() const override { return AlignmentAt(alignment_); }

    TextAnchor alignment_ = TextAnchor::UpperLeft;
};

}  // namespace engine
