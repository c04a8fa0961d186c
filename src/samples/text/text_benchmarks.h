#pragma once

#include "engine/object/behaviour.h"
#include "engine/text/fonts/font.h"
#include "engine/text/rich_text_base.h"

namespace game {

/// Writes another number into a text in each frame, from 0 to 999, and changes the letters'
/// material at the end of each round. It stops after a thousand rounds.
class LabelSwapBenchmark : public engine::Behaviour {
public:
    /// For comparison: a text without markup, whose material stays.
    bool isPlain = false;
    /// The room's own unless there is one.
    engine::Ref<engine::Font> font;

    static void Describe(engine::Type<LabelSwapBenchmark>& type);

protected:
    virtual engine::Ref<engine::RichTextBase> AddText();

private:
    engine::Coroutine Start();
};

/// A `LabelSwapBenchmark` on a canvas.
class UiLabelSwapBenchmark : public LabelSwapBenchmark {
public:
    static void Describe(engine::Type<UiLabelSwapBenchmark>& type);

private:
    engine::Ref<engine::RichTextBase> AddText() override;
};

/// Whose letters a `FontAssetStressTest` stacks.
enum class FontStress {
    /// Those of fonts that it makes: with distance fields in three materials, and with bitmaps.
    Plain = 0,
    Lit = 1,
    Shining = 2,
    Bitmap = 3,
    /// Those of its source, in a `TextMesh`.
    Source = 4,
};

/// Stacks labels on one spot.
class FontAssetStressTest : public engine::Behaviour {
public:
    int labelCount = 100;
    FontStress kind = FontStress::Plain;
    engine::Ref<engine::Font> sourceFont;

    static void Describe(engine::Type<FontAssetStressTest>& type);

private:
    void Start();
};

/// Writes a line in each point size, one below the other, from the upper left corner of the main
/// camera's view. It has the camera show a point as a pixel.
class PointSizeLadder : public engine::Behaviour {
public:
    int minPointSize = 12;
    int maxPointSize = 64;
    /// Nothing is written unless it is above 0.
    int step = 4;

    static void Describe(engine::Type<PointSizeLadder>& type);

private:
    void Start();
};

/// Counts frames from 0 to 999, again and again, in a text that it finds beside it or adds.
class CounterLabelBenchmark : public engine::Behaviour {
public:
    bool isOnCanvas = false;
    bool frozen = false;

    static void Describe(engine::Type<CounterLabelBenchmark>& type);

private:
    void Start();
    void Update();

    engine::Ref<engine::RichTextBase> text_;
    int frame_ = 0;
};

/// Counts seconds from 0 to 1000, again and again.
class FrameCounterLabel : public engine::Behaviour {
public:
    static void Describe(engine::Type<FrameCounterLabel>& type);

private:
    void Start();
    void Update();

    engine::Ref<engine::RichTextBase> text_;
    float elapsed_ = 0.0f;
};

}  // namespace game
