#include "samples/text/text_curve_warper.h"

#include "engine/object/describe.h"
#include "samples/text/letter_motion.h"

namespace game {

using engine::Vector3;

TextCurveWarper::TextCurveWarper()
    : bendCurve({{0.0f, 0.0f}, {0.25f, 2.0f}, {0.5f, 0.0f}, {0.75f, 2.0f}, {1.0f, 0.0f}}) {}

engine::Coroutine TextCurveWarper::Animate() {
    bendCurve.preWrapMode = bendCurve.postWrapMode = engine::WrapMode::Clamp;
    textComponent->SetHavePropertiesChanged(true);
    if (!std::exchange(isScaled_, true)) bendHeight *= 10.0f;

    Bend last;
    while (textComponent) {
        const Bend next = CurrentBend();
        // Rebuilding the text removes the bend, so the text must be bent again.
        const bool isFlat = TakeTextChange() || textComponent->havePropertiesChanged();
        if (!isFlat && next == last) {
            co_await engine::NextFrame();
            continue;
        }
        last = next;
        textComponent->ForceMeshUpdate();
        TakeTextChange();
        BendLetters();
        if (restTime() > 0.0f) {
            co_await engine::WaitForSeconds(restTime());
        } else {
            co_await engine::NextFrame();
        }
    }
}

TextCurveWarper::Bend TextCurveWarper::CurrentBend() const {
    const auto& keys = bendCurve.keys();
    return {bendHeight, shear(), keys.size() > 1 ? keys[1].value : 0.0f};
}

void TextCurveWarper::BendLetters() {
    engine::TextInfo& info = textComponent->textInfo();
    for (int i = 0; i < info.characterCount; ++i) {
        const engine::TextCharacterInfo& letter = info.characterInfo[i];
        if (!letter.isVisible) continue;
        BendLetter(letter, info.meshInfo[letter.meshIndex].vertices.Corners(letter.vertexIndex));
    }
    textComponent->UpdateVertexData();
}

void TextCurveWarper::BendLetter(const engine::TextCharacterInfo& letter,
                                 std::span<Vector3, 4> corners) const {
    const float base = letter.baseLine;
    const float top = shear() * (letter.topRight().y - base);
    const float bottom = shear() * (base - letter.bottomRight().y);
    const float middle = MiddleOf(corners).x;
    for (int corner : {0, 3}) corners[corner].x -= bottom;
    for (int corner : {1, 2}) corners[corner].x += top;

    constexpr float step = 0.0001f;
    const float left = textComponent->bounds().min().x;
    const float width = textComponent->bounds().size.x;
    const float place = width > 0.0f ? (middle - left) / width : 0.0f;
    const float height = bendCurve.Evaluate(place) * bendHeight;
    const float next = bendCurve.Evaluate(place + step) * bendHeight;
    const engine::Vector2 slope{step * width, next - height};
    const float length = slope.magnitude();

    LetterMotion motion{.center = {middle, base, 0.0f}, .offset = {0.0f, height, 0.0f}};
    if (length > 0.0f) motion.turn = slope / length;
    motion.Move(corners, corners);
}

void TextCurveWarper::Describe(engine::Type<TextCurveWarper>& type) {
    type.Base<TextAnimator>();
    type.Field("bendCurve", &TextCurveWarper::bendCurve);
    type.Field("bendHeight", &TextCurveWarper::bendHeight);
}

void CurvedShearText::Describe(engine::Type<CurvedShearText>& type) {
    type.Base<TextCurveWarper>();
    type.Field("shearAmount", &CurvedShearText::shearAmount);
}

}  // namespace game
