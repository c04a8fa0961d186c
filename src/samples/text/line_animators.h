#pragma once

#include "samples/text/text_animator.h"

namespace game {

struct LetterMotion;

/// Moves the letters of each line about the line's middle. The tables of the text keep where the
/// letters belong; only what is shown moves.
class LineAnimator : public LetterAnimator {
public:
    static void Describe(engine::Type<LineAnimator>& type) { type.Base<LetterAnimator>(); }

protected:
    struct Line {
        engine::Vector3 center;
        /// Its cosine and sine.
        engine::Vector2 turn;
    };
    /// Up to how many degrees lines turn.
    virtual float turnRange() const = 0;
    virtual void MoveLetter(const Line& line, std::span<const engine::Vector3, 4> from,
                            std::span<engine::Vector3, 4> to) const = 0;

private:
    void Renew(const engine::TextInfo& info) override;
    float Step(engine::TextInfo& info) override;

    /// For each mesh of the text.
    std::vector<engine::TextTable<engine::Vector3>> workPositions_;
};

/// Has lines rock a little, and their letters swell.
class TextLineShaker : public LineAnimator {
public:
    /// How much the letters' sizes differ: by up to a half of a hundredth for 0, and a thousandth
    /// more for 1.
    float scaleSpread = 1.0f;
    /// How far lines turn: up to a quarter of a degree for 1.
    float turnAmount = 1.0f;

    static void Describe(engine::Type<TextLineShaker>& type);

private:
    float turnRange() const override { return 0.25f * turnAmount; }
    void MoveLetter(const Line& line, std::span<const engine::Vector3, 4> from,
                    std::span<engine::Vector3, 4> to) const override;
};

/// Has letters swell about their own middles while their lines rock.
class TextLineSwayScaler : public LineAnimator {
public:
    static void Describe(engine::Type<TextLineSwayScaler>& type);

private:
    float turnRange() const override { return 0.25f; }
    void MoveLetter(const Line& line, std::span<const engine::Vector3, 4> from,
                    std::span<engine::Vector3, 4> to) const override;
};

}  // namespace game
