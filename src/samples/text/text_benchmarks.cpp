#include "samples/text/text_benchmarks.h"

#include <cmath>

#include "engine/app/screen.h"
#include "engine/base/time.h"
#include "engine/graphics/camera.h"
#include "engine/object/describe.h"
#include "engine/text/rich_text_3d.h"
#include "engine/text/text.h"
#include "engine/text/text_mesh.h"
#include "samples/text/sample_content.h"

namespace game {

using engine::Font;
using engine::GameObject;
using engine::Ref;
using engine::RichText;
using engine::RichText3D;
using engine::RichTextBase;
using engine::TextAlignment;
using engine::TextAnchor;
using engine::TextMesh;
using engine::Vector3;

namespace {

constexpr engine::Color32 labelColor{255, 255, 0, 255};
constexpr const char* countFormat = "Count {0}";

template <class T>
Ref<RichTextBase> FindOrAdd(GameObject& object) {
    const auto found = object.GetComponent<T>();
    return found ? found : object.AddComponent<T>();
}

}  // namespace

Ref<RichTextBase> LabelSwapBenchmark::AddText() {
    if (isPlain) {
        auto text = gameObject()->AddComponent<TextMesh>();
        text->SetAnchor(TextAnchor::MiddleCenter);
        return text;
    }
    auto text = gameObject()->AddComponent<RichText3D>();
    text->SetAutoSizeTextContainer(true);
    text->SetAlignment(TextAlignment::Center);
    text->SetEnableWordWrapping(false);
    return text;
}

Ref<RichTextBase> UiLabelSwapBenchmark::AddText() {
    if (isPlain) {
        auto text = gameObject()->AddComponent<engine::Text>();
        text->SetAlignment(TextAnchor::MiddleCenter);
        return text;
    }
    auto text = gameObject()->AddComponent<RichText>();
    text->SetAlignment(TextAlignment::Center);
    return text;
}

engine::Coroutine LabelSwapBenchmark::Start() {
    const Ref<RichTextBase> text = AddText();
    text->SetFont(font ? font : SampleFont());
    text->SetFontSize(48.0f);
    text->extraPadding = true;
    Ref<engine::Material> shown = text->fontSharedMaterial();
    Ref<engine::Material> next = SampleMaterial();
    for (int i = 0; i <= 1'000'000; ++i) {
        const int number = i % 1000;
        text->SetText(countFormat, static_cast<float>(number));
        if (number == 999 && !isPlain) {
            std::swap(shown, next);
            text->SetFontSharedMaterial(shown);
        }
        co_await engine::NextFrame();
    }
}

void LabelSwapBenchmark::Describe(engine::Type<LabelSwapBenchmark>& type) {
    type.Base<Behaviour>();
    type.Field("isPlain", &LabelSwapBenchmark::isPlain);
    type.Field("font", &LabelSwapBenchmark::font);
    type.OnStart(&LabelSwapBenchmark::Start);
}

void UiLabelSwapBenchmark::Describe(engine::Type<UiLabelSwapBenchmark>& type) {
    type.Base<LabelSwapBenchmark>();
}

void FontAssetStressTest::Start() {
    const Ref<Font> source = sourceFont ? sourceFont : SampleFont();
    const bool isBitmap = kind == FontStress::Bitmap;
    Ref<Font> font = source;
    if (kind != FontStress::Source) {
        font = Font::CreateFontAsset(source, isBitmap ? engine::GlyphRenderMode::SmoothBitmap
                                                      : engine::GlyphRenderMode::DistanceField);
    }
    if (kind == FontStress::Lit) font->ownMaterial->SetShader(Font::litMaterial()->shader());
    if (kind == FontStress::Shining) font->ownMaterial->SetShader(SampleMaterial()->shader());

    for (int i = 0; i < labelCount; ++i) {
        auto object = GameObject::Create("Label");
        object->transform()->SetPosition({0.0f, 1.2f, 0.0f});
        Ref<RichTextBase> text;
        if (kind == FontStress::Source) {
            auto mesh = object->AddComponent<TextMesh>();
            mesh->SetAnchor(TextAnchor::MiddleCenter);
            mesh->SetFontSize(130.0f);
            text = mesh;
        } else {
            text = object->AddComponent<RichText3D>();
            text->SetAlignment(TextAlignment::Center);
            text->SetFontSize(isBitmap ? 132.0f : 128.0f);
        }
        text->SetFont(font);
        text->SetColor(labelColor);
        text->SetText("Ash");
    }
}

void FontAssetStressTest::Describe(engine::Type<FontAssetStressTest>& type) {
    type.Base<Behaviour>();
    type.Field("labelCount", &FontAssetStressTest::labelCount);
    type.Field("kind", &FontAssetStressTest::kind);
    type.Field("sourceFont", &FontAssetStressTest::sourceFont);
    type.OnStart(&FontAssetStressTest::Start);
}

void PointSizeLadder::Start() {
    const auto camera = engine::Camera::main();
    if (!camera || step <= 0) return;
    const auto half = static_cast<float>(engine::Screen::height() / 2);
    const float shape =
        static_cast<float>(engine::Screen::width()) / static_cast<float>(engine::Screen::height());
    camera->orthographicSize = half;

    constexpr float margin = 0.975f;
    float used = 0.0f;
    for (int size = minPointSize; size <= maxPointSize && used <= 2.0f * half; size += step) {
        const std::string points = std::to_string(size);
        auto object = GameObject::Create("Line of " + points + " points");
        object->transform()->SetPosition(
            transform()->position() + Vector3{-half * shape * margin, half * margin - used, 0.0f});
        auto text = object->AddComponent<RichText3D>();
        text->rectTransform()->SetPivot({0.0f, 0.5f});
        text->SetAlignment(TextAlignment::Left);
        text->SetFont(SampleFont());
        text->SetEnableWordWrapping(false);
        text->extraPadding = true;
        text->SetIsOrthographic(true);
        text->SetFontSize(static_cast<float>(size));
        text->SetText(points + " points: each door opens only once.");
        used += static_cast<float>(size);
    }
}

void PointSizeLadder::Describe(engine::Type<PointSizeLadder>& type) {
    type.Base<Behaviour>();
    type.Field("minPointSize", &PointSizeLadder::minPointSize);
    type.Field("maxPointSize", &PointSizeLadder::maxPointSize);
    type.Field("step", &PointSizeLadder::step);
    type.OnStart(&PointSizeLadder::Start);
}

void CounterLabelBenchmark::Start() {
    text_ = isOnCanvas ? FindOrAdd<RichText>(*gameObject()) : FindOrAdd<RichText3D>(*gameObject());
    text_->SetFont(SampleFont());
    text_->SetFontSharedMaterial(SampleMaterial());
    text_->SetFontSize(120.0f);
    text_->SetText(countFormat, 999.0f);
    constexpr float any = std::numeric_limits<float>::infinity();
    text_->rectTransform()->SetSizeDelta(text_->GetPreferredValues(any, any));
}

void CounterLabelBenchmark::Update() {
    if (frozen || !text_) return;
    text_->SetText(countFormat, static_cast<float>(frame_ % 1000));
    ++frame_;
}

void CounterLabelBenchmark::Describe(engine::Type<CounterLabelBenchmark>& type) {
    type.Base<Behaviour>();
    type.Field("isOnCanvas", &CounterLabelBenchmark::isOnCanvas);
    type.Field("frozen", &CounterLabelBenchmark::frozen);
    type.OnStart(&CounterLabelBenchmark::Start);
    type.OnUpdate(&CounterLabelBenchmark::Update);
}

void FrameCounterLabel::Start() {
    auto text = gameObject()->AddComponent<RichText3D>();
    text->SetAutoSizeTextContainer(true);
    text->SetFont(SampleFont());
    text->SetFontSize(48.0f);
    text->SetAlignment(TextAlignment::Center);
    text->SetEnableWordWrapping(false);
    text_ = text;
}

void FrameCounterLabel::Update() {
    if (!text_) return;
    text_->SetText("{0} s", std::fmod(elapsed_, 1000.0f));
    elapsed_ += engine::Time::deltaTime();
}

void FrameCounterLabel::Describe(engine::Type<FrameCounterLabel>& type) {
    type.Base<Behaviour>();
    type.OnStart(&FrameCounterLabel::Start);
    type.OnUpdate(&FrameCounterLabel::Update);
}

}  // namespace game
