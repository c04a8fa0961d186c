#include "ui/text_label.h"

#include "assets/asset_registry.h"
#include "data/rows/texts.h"
#include "data/test_tables.h"
#include "engine/text/fonts/font.h"
#include "engine/text/rich_text.h"
#include "input/device_input.h"

namespace game {
namespace {

using engine::Color;
using engine::Key;
using engine::Ref;

/// A window with a text component, and the label of this text.
class TextLabelTest : public testing::Test {
protected:
    TextLabelTest() {
        Localization::SetCurrent(GameLanguage::English);
        TestTables tables;
        tables.Add(TextRow{.id = 1, .texts = {"", "door", "", "", "Tür"}}, "texts");
        tables.Load(world_);

        auto text = world_.Add<engine::RichText>("Words");
        text->transform()->SetParent(window_->transform());
        text->SetColor({0.8f, 0.6f, 0.4f, 0.5f});
        label_ = TextLabel::Find(window_->transform(), "Words", TextLabel::textFont);
        world_.RunFrames(1);
    }

    engine::TestWorld world_;
    Ref<engine::GameObject> window_ = engine::GameObject::Create("Window");
    Ref<TextLabel> label_;
};

TEST_F(TextLabelTest, ChangesItsTextWhenTheLanguageChanges) {
    label_->SetTextId(1);
    EXPECT_EQ(label_->GetString(), "door");

    Localization::SetCurrent(GameLanguage::German);
    EXPECT_EQ(label_->GetString(), "door");
    world_.RunFrames(1);
    EXPECT_EQ(label_->GetString(), "Tür");

    label_->SetTextKey(0);
    Localization::SetCurrent(GameLanguage::English);
    world_.RunFrames(1);
    EXPECT_EQ(label_->GetString(), "Tür") << "text key 0 must leave the displayed text unchanged";
}

TEST_F(TextLabelTest, ALocalizedTextReplacesAStringWhenTheLanguageOrAnOptionChanges) {
    int options = 0;
    for (auto& [name, change] :
         std::initializer_list<std::pair<const char*, std::function<void()>>>{
             {"language", [] { Localization::SetCurrent(GameLanguage::German); }},
             {"font", [&] { label_->SetFontIndex(TextLabel::titleFont); }},
             {"options", [&] { TextLabel::SetOptionsRevision(++options); }},
             {"keyboard",
              [] {
                  engine::Devices::SetKeyLabels({{Key::Y, Key::Z}});
              }},
         }) {
        SCOPED_TRACE(name);
        label_->SetTextId(1);
        label_->SetString("a string");
        world_.RunFrames(2);
        EXPECT_EQ(label_->GetString(), "a string");
        change();
        world_.RunFrames(1);
        EXPECT_EQ(label_->GetString(), DataTables::GetText(1));
    }
}

TEST_F(TextLabelTest, UpdatesItsTextWhenThePlayerChangesToOrFromAGamepad) {
    int made = 0;
    label_->SetText(LocalizedText(1, [&](auto&) { return std::to_string(++made); }));
    using enum InputDevice;
    for (auto [device, isNew] : {
             std::pair{Gamepad, true},
             {Keyboard, true},
             {Mouse, false},
             {Gamepad, true},
             {Mouse, true},
             {Keyboard, false},
         }) {
        const int before = made;
        DeviceInput::set_LastDevice(device);
        world_.RunFrames(2);
        EXPECT_EQ(made - before, isNew) << static_cast<int>(device);
    }
}

TEST_F(TextLabelTest, DimmingTwiceHalvesTheBrightnessOnlyOnce) {
    const Color own{0.8f, 0.6f, 0.4f, 0.5f};
    const auto text = label_->GetComponent<engine::RichText>();
    label_->SetHighlight(true);
    label_->Blink();
    EXPECT_EQ(text->color().linear(), own.linear() * Color(0.5f, 0.5f, 0.5f, 1.0f));
    label_->SetAlpha(1.0f);
    label_->SetColor(Color::red);
    label_->SetHighlight(false);
    EXPECT_EQ(text->color(), own);
}

TEST_F(TextLabelTest, CanFillTheSpaceBetweenItsAnchors) {
    auto room = world_.Add<engine::RectTransform>();
    room->SetSizeDelta({300.0f, 200.0f});
    auto& rect = *label_->GetRectTransform();
    rect.SetParent(room, false);
    struct Case {
        int preset;
        engine::Vector2 size;
    };
    constexpr int middle = 4, leftEdge = 10, bottomEdge = 15, all = 16;
    for (auto [preset, size] : {Case{middle, {0.0f, 0.0f}}, Case{leftEdge, {0.0f, 200.0f}},
                                Case{bottomEdge, {300.0f, 0.0f}}, Case{all, {300.0f, 200.0f}}}) {
        rect.SetSizeDelta({70.0f, 50.0f});
        label_->SetAnchorPreset(preset);
        EXPECT_EQ(rect.rect().size(), size + engine::Vector2(70.0f, 50.0f)) << preset;
        label_->FillAnchorPreset(preset);
        EXPECT_EQ(rect.rect().size(), size) << preset;
    }
}

TEST(TextLabel, UsesTheFontOfTheCurrentLanguage) {
    engine::TestWorld world;
    Localization::SetCurrent(GameLanguage::English);
    world.Add<AssetRegistry>();
    auto text = world.Add<engine::RichText>("Words");
    auto window = engine::GameObject::Create("Window");
    text->transform()->SetParent(window->transform());

    auto label = TextLabel::Find(window->transform(), "Words", TextLabel::textFont);
    EXPECT_EQ(text->font()->name(), "font_english");
    Localization::SetCurrent(GameLanguage::Japanese);
    AssetRegistry::LoadLanguageAssets(GameLanguage::Current);
    world.RunFrames(1);
    EXPECT_EQ(text->font()->name(), "font_japanese");
    window->SetActive(false);
    Localization::SetCurrent(GameLanguage::English);
    AssetRegistry::LoadLanguageAssets(GameLanguage::Current);
    world.RunFrames(1);
    window->SetActive(true);
    EXPECT_EQ(text->font()->name(), "font_english")
        << "the old font was released, so the label must change it before it is drawn";
    label->SetFontIndex(TextLabel::nameFont);
    EXPECT_EQ(text->font()->name(), "font_name");
}

TEST_F(TextLabelTest, FindReturnsNullIfThereIsNoText) {
    EXPECT_FALSE(TextLabel::Find(window_->transform(), "Nothing", TextLabel::textFont));
    engine::GameObject::Create("Box")->transform()->SetParent(window_->transform());
    EXPECT_FALSE(TextLabel::Find(window_->transform(), "Box", TextLabel::textFont));
}

}  // namespace
}  // namespace game
