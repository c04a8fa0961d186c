#pragma once

#include "samples/text/text_animator.h"

namespace game {

/// Goes through the text and gives each letter a random color in its turn.
class TextRandomColorWalker : public LetterAnimator {
public:
    static void Describe(engine::Type<TextRandomColorWalker>& type);

private:
    float Step(engine::TextInfo& info) override;

    int walkIndex_ = 0;
};

/// Keeps how the text was made, and so each step begins there.
class RestingLetterAnimator : public LetterAnimator {
public:
    static void Describe(engine::Type<RestingLetterAnimator>& type) { type.Base<LetterAnimator>(); }

protected:
    void Renew(const engine::TextInfo& info) override { restMeshData_ = info.meshInfo; }

    const engine::TextMeshInfo& RestOf(int mesh) const { return restMeshData_[mesh]; }

private:
    engine::TextTable<engine::TextMeshInfo> restMeshData_;
};

/// Has each letter tremble by itself.
class TextGlyphJitter : public RestingLetterAnimator {
public:
    /// How far letters turn: up to 5 degrees for 1.
    float turnAmount = 1.0f;
    /// How far they move: up to a quarter of a unit for 1.
    float jitterAmount = 1.0f;

    static void Describe(engine::Type<TextGlyphJitter>& type);

private:
    float Step(engine::TextInfo& info) override;
};

/// Has letters grow at random, the largest over all others.
class TextGlyphZoomSorter : public RestingLetterAnimator {
public:
    static void Describe(engine::Type<TextGlyphZoomSorter>& type);

private:
    float Step(engine::TextInfo& info) override;

    /// How large the letters of a mesh are, and which ones they are, by their first corners.
    std::vector<std::pair<float, int>> drawOrder_;
};

}  // namespace game
