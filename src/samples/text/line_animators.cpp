#include "samples/text/line_animators.h"

#include "engine/math/random.h"
#include "engine/object/describe.h"
#include "samples/text/letter_motion.h"

namespace game {

using engine::Random;
using engine::Vector3;

void LineAnimator::Renew(const engine::TextInfo& info) {
    workPositions_.resize(static_cast<size_t>(info.meshInfo.size()));
    for (int i = 0; i < info.meshInfo.size(); ++i) {
        workPositions_[i].Resize(info.meshInfo[i].vertices.size());
    }
}

float LineAnimator::Step(engine::TextInfo& info) {
    for (int i = 0; i < info.lineCount; ++i) {
        const engine::TextRange& line = info.lineInfo[i];
        if (line.characterCount == 0) continue;
        const int last = line.lastCharacterIndex();
        const Line motion{(info.characterInfo[line.firstCharacterIndex].bottomLeft() +
                           info.characterInfo[last].topRight()) /
                              2.0f,
                          LetterMotion::Turn(Random::Range(-1.0f, 1.0f) * turnRange())};
        for (int k = line.firstCharacterIndex; k <= last; ++k) {
            const engine::TextCharacterInfo& letter = info.characterInfo[k];
            if (!letter.isVisible) continue;
            const engine::TextMeshInfo& mesh = info.meshInfo[letter.meshIndex];
            MoveLetter(motion, mesh.vertices.Corners(letter.vertexIndex),
                       workPositions_[letter.meshIndex].Corners(letter.vertexIndex));
        }
    }
    for (int i = 0; i < info.meshInfo.size(); ++i) {
        textComponent->UpdateGeometry(workPositions_[i], i);
    }
    return 0.1f;
}

void TextLineShaker::MoveLetter(const Line& line, std::span<const Vector3, 4> from,
                                std::span<Vector3, 4> to) const {
    const float spread = 0.005f + 0.001f * scaleSpread;
    LetterMotion{line.center, Random::Range(1.0f - spread, 1.0f + spread), line.turn, Vector3::one}
        .Move(from, to);
}

void TextLineShaker::Describe(engine::Type<TextLineShaker>& type) {
    type.Base<LineAnimator>();
    type.Field("scaleSpread", &TextLineShaker::scaleSpread);
    type.Field("turnAmount", &TextLineShaker::turnAmount);
}

void TextLineSwayScaler::MoveLetter(const Line& line, std::span<const Vector3, 4> from,
                                    std::span<Vector3, 4> to) const {
    LetterMotion{
        .center = MiddleOf(from), .scale = Random::Range(0.95f, 1.05f), .offset = Vector3::one}
        .Move(from, to);
    LetterMotion{.center = line.center, .turn = line.turn, .offset = Vector3::one}.Move(to, to);
}

void TextLineSwayScaler::Describe(engine::Type<TextLineSwayScaler>& type) {
    type.Base<LineAnimator>();
}

}  // namespace game
