#include "samples/text/text_hover_highlighter.h"

#include "engine/object/describe.h"
#include "samples/controls.h"
#include "samples/text/letter_motion.h"
#include "samples/text/text_pointer.h"

namespace game {

void TextHoverHighlighter::Awake() {
    textMesh_ = GetComponent<engine::RichTextBase>();
    if (textMesh_) textMesh_->ForceMeshUpdate();
}

void TextHoverHighlighter::LateUpdate() {
    if (!textMesh_) return;
    const TextPointer pointer(*textMesh_);
    if (!pointer.isInside()) return;
    const int character = pointer.FindCharacter();
    if (character != -1 && character != lastCharacterIndex_ && IsShiftHeld()) {
        lastCharacterIndex_ = character;
        Paint({character, 1});
    }
    const int word = pointer.FindWord();
    if (word != -1 && word != lastWordIndex_) {
        lastWordIndex_ = word;
        Paint(textMesh_->textInfo().wordInfo[word]);
    }
}

void TextHoverHighlighter::Paint(const engine::TextRange& letters) {
    engine::TextInfo& info = textMesh_->textInfo();
    const engine::Color32 color = RandomLetterColor();
    for (int i = letters.firstCharacterIndex; i <= letters.lastCharacterIndex(); ++i) {
        const engine::TextCharacterInfo& letter = info.characterInfo[i];
        if (!letter.isVisible) continue;
        std::ranges::fill(info.meshInfo[letter.meshIndex].colors32.Corners(letter.vertexIndex),
                          color);
    }
    textMesh_->UpdateVertexData(engine::TextVertexData::Colors);
}

void TextHoverHighlighter::Describe(engine::Type<TextHoverHighlighter>& type) {
    type.Base<Behaviour>();
    type.OnAwake(&TextHoverHighlighter::Awake);
    type.OnLateUpdate(&TextHoverHighlighter::LateUpdate);
}

}  // namespace game
