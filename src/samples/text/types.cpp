#include "engine/content/types.h"

#include "samples/text/corner_labels.h"
#include "samples/text/floating_labels.h"
#include "samples/text/glyph_animators.h"
#include "samples/text/line_animators.h"
#include "samples/text/material_animators.h"
#include "samples/text/text_benchmarks.h"
#include "samples/text/text_curve_warper.h"
#include "samples/text/text_hover_highlighter.h"
#include "samples/text/text_hover_picker.h"
#include "samples/text/text_input.h"
#include "samples/text/text_pointer_events.h"
#include "samples/text/text_reveal.h"

namespace game {

static const engine::TypeList textSamples([] {
    using engine::Types;
    Types::Add<CanvasFrameRateLabel>();
    Types::Add<ChatLogInput>();
    Types::Add<CornerFrameRateLabel>();
    Types::Add<CornerInstructionLabel>();
    Types::Add<CounterLabelBenchmark>();
    Types::Add<CurvedShearText>();
    Types::Add<DigitsOnlyValidator>();
    Types::Add<DropdownSelectionLabel>();
    Types::Add<EnvironmentMapSpinner>();
    Types::Add<FloatingCountdownLabel>();
    Types::Add<FloatingLabelScatter>();
    Types::Add<FloatingLabelSpawner>();
    Types::Add<FontAssetStressTest>();
    Types::Add<FrameCounterLabel>();
    Types::Add<LabelSwapBenchmark>();
    Types::Add<MaterialCurvePulse>();
    Types::Add<PhoneNumberFormatter>();
    Types::Add<PickedTextLabel>();
    Types::Add<PointSizeLadder>();
    Types::Add<SpinOscillateMover>();
    Types::Add<TextCurveWarper>();
    Types::Add<TextGlyphJitter>();
    Types::Add<TextGlyphZoomSorter>();
    Types::Add<TextHoverHighlighter>();
    Types::Add<TextHoverPicker>();
    Types::Add<TextLineShaker>();
    Types::Add<TextLineSwayScaler>();
    Types::Add<TextPointerEventSource>();
    Types::Add<TextRandomColorWalker>();
    Types::Add<TextRevealPlayer>();
    Types::Add<TypewriterLabel>();
    Types::Add<UiLabelSwapBenchmark>();
});

}  // namespace game
