#include "engine/canvas/canvas_world.h"
#include "engine/content/resources.h"
#include "engine/text/rich_text.h"
#include "engine/widgets/button.h"
#include "engine/widgets/dropdown.h"
#include "engine/widgets/scroll_rect.h"
#include "engine/widgets/scrollbar.h"
#include "engine/widgets/slider.h"
#include "engine/widgets/toggle.h"

namespace engine {
namespace {

/// Records the values with which an event is invoked, in order.
template <class T>
struct Told {
    explicit Told(Event<T>& event) {
        event.AddListener([this](T value) { values.push_back(value); });
    }
    std::vector<T> Take() { return std::exchange(values, {}); }

    std::vector<T> values;
};

using Floats = std::vector<float>;

TEST(Button, ColorShowsWhetherItIsHoveredPressedOrDisabled) {
    CanvasWorld world;
    auto plate = world.AddGraphic("Plate", {100.0f, 100.0f, 200.0f, 50.0f});
    plate->SetColor(Color32(100, 100, 100));
    auto button = plate->gameObject()->AddComponent<Button>();
    button->targetGraphic = plate;
    int clicks = 0;
    button->onClick.AddListener([&] { ++clicks; });
    const auto shown = [&] { return world.canvas->Draw().vertices()[0].color; };
    const Vector2 inside{200.0f, 125.0f};

    const Color32 idle = shown();
    world.MoveTo(inside);
    const Color32 hovered = shown();
    EXPECT_GT(hovered.r, idle.r);
    world.Press(inside);
    EXPECT_LT(shown().r, idle.r);
    world.Release(inside);
    EXPECT_EQ(shown(), hovered);
    EXPECT_EQ(clicks, 1);

    button->SetInteractable(false);
    EXPECT_LT(shown().a, idle.a);
    world.Click(inside);
    EXPECT_EQ(clicks, 1);

    button->SetInteractable(true);
    world.MoveTo({0.0f, 0.0f});
    EXPECT_EQ(shown(), idle);
}

TEST(Slider, InvokesOnValueChangedOnlyForANewValue) {
    TestWorld world;
    auto slider = world.Add<Slider>("Volume");
    Told<float> told(slider->onValueChanged);

    struct Case {
        const char* name;
        std::function<void()> set;
        Floats told;
    };
    const Case cases[] = {
        {"range around the value", [&] { slider->SetMaxValue(10.0f); }, {}},
        {"new value", [&] { slider->SetValue(4.0f); }, {4.0f}},
        {"same value", [&] { slider->SetValue(4.0f); }, {}},
        {"beyond the end", [&] { slider->SetValue(99.0f); }, {10.0f}},
        {"farther beyond the end", [&] { slider->SetValue(100.0f); }, {}},
        {"range that moves the value", [&] { slider->SetMaxValue(5.0f); }, {5.0f}},
        {"below the start", [&] { slider->SetValue(-1.0f); }, {0.0f}},
        {"only whole numbers",
         [&] {
             slider->wholeNumbers = true;
             for (const float value : {0.4f, 1.6f, 2.4f}) slider->SetValue(value);
         },
         {2.0f}},
    };
    for (const Case& c : cases) {
        c.set();
        EXPECT_EQ(told.Take(), c.told) << c.name;
    }
}

TEST(Slider, HandleFollowsThePointerAlongTheTrack) {
    CanvasWorld world;
    auto track = world.AddGraphic("Track", {100.0f, 500.0f, 200.0f, 20.0f});
    auto handle = world.AddGraphic("Handle", {95.0f, 490.0f, 20.0f, 40.0f}, track->transform());
    auto slider = track->gameObject()->AddComponent<Slider>();
    slider->handleRect = handle->rectTransform();
    slider->SetMaxValue(100.0f);
    handle->rectTransform()->SetAnchoredPosition({0.0f, 0.0f});
    slider->SetValue(50.0f);
    EXPECT_NEAR(handle->transform()->position().x, 200.0f, 0.01f);
    Told<float> told(slider->onValueChanged);

    world.Press({206.0f, 510.0f});
    EXPECT_EQ(told.Take(), Floats()) << "a press on the handle must not change the value";
    world.MoveTo({226.0f, 900.0f});
    ASSERT_EQ(told.values.size(), 1u);
    EXPECT_NEAR(told.Take()[0], 60.0f, 0.01f);
    EXPECT_NEAR(handle->transform()->position().x, 220.0f, 0.1f);
    world.MoveTo({1000.0f, 510.0f});
    EXPECT_EQ(told.Take(), Floats{100.0f});
    world.Release({1000.0f, 510.0f});
    world.MoveTo({100.0f, 510.0f});
    EXPECT_EQ(told.Take(), Floats());

    world.Press({150.0f, 510.0f});
    ASSERT_EQ(told.values.size(), 1u) << "a press on the track should move the handle there";
    EXPECT_NEAR(told.Take()[0], 25.0f, 0.01f);
    world.Release({150.0f, 510.0f});

    slider->SetInteractable(false);
    world.Click({250.0f, 510.0f});
    EXPECT_EQ(told.Take(), Floats());
}

TEST(Toggle, SwitchesWithEachLeftClick) {
    CanvasWorld world;
    auto box = world.AddGraphic("Box", {100.0f, 100.0f, 40.0f, 40.0f});
    auto mark = world.AddGraphic("Mark", {110.0f, 110.0f, 20.0f, 20.0f}, box->transform());
    auto toggle = box->gameObject()->AddComponent<Toggle>();
    toggle->graphic = mark;
    Told<bool> told(toggle->onValueChanged);

    world.Click({120.0f, 120.0f});
    EXPECT_EQ(told.Take(), std::vector<bool>{true});
    EXPECT_TRUE(mark->enabled());

    toggle->SetIsOn(true);
    world.Press({120.0f, 120.0f}, MouseButton::Right);
    world.Release({120.0f, 120.0f}, MouseButton::Right);
    EXPECT_EQ(told.Take(), std::vector<bool>());

    world.Click({120.0f, 120.0f});
    EXPECT_EQ(told.Take(), std::vector<bool>{false});
    EXPECT_FALSE(mark->enabled());
}

/// A scroll area with a scrollbar. 200 of the content's 1,000 pixels are visible at a time.
class ScrollRectTest : public testing::Test {
protected:
    ScrollRectTest() {
        auto view = world.AddGraphic("View", {100.0f, 100.0f, 400.0f, 200.0f});
        auto paper = world.AddGraphic("Paper", {100.0f, 0.0f, 400.0f, 1000.0f}, view->transform());
        auto track = world.AddGraphic("Track", {500.0f, 100.0f, 20.0f, 200.0f});
        auto handle = world.AddGraphic("Handle", {500.0f, 100.0f, 20.0f, 0.0f}, track->transform());
        bar = track->gameObject()->AddComponent<Scrollbar>();
        bar->isVertical = true;
        bar->handleRect = handle->rectTransform();
        handle->rectTransform()->SetAnchoredPosition({0.0f, 0.0f});

        area = view->gameObject()->AddComponent<ScrollRect>();
        area->content = paper->rectTransform();
        area->verticalScrollbar = bar;
        world.RunFrames(1);
    }

    /// Waits until scrolling has stopped, and returns how many pixels of the content are above the
    /// visible part.
    float Above() {
        world.Run(1.0f);
        return std::round(area->content->GetWorldCorners()[1].y - 300.0f);
    }

    CanvasWorld world;
    Ref<ScrollRect> area;
    Ref<Scrollbar> bar;
    const Vector2 inView{200.0f, 200.0f};
};

TEST_F(ScrollRectTest, ScrollsByWheelDragAndScrollbar) {
    EXPECT_EQ(Above(), 0.0f);
    EXPECT_FLOAT_EQ(bar->size(), 0.2f);
    EXPECT_EQ(bar->value(), 1.0f);

    world.MoveTo(inView);
    Devices::Scroll({0.0f, -1.0f});
    const float notch = Above();
    EXPECT_GT(notch, 20.0f);
    Devices::Scroll({0.0f, 5.0f});
    EXPECT_EQ(Above(), 0.0f);

    world.Press(inView);
    world.MoveTo(inView + Vector2{0.0f, 20.0f});
    world.MoveTo(inView + Vector2{0.0f, 70.0f});
    world.Release(inView + Vector2{0.0f, 70.0f});
    EXPECT_EQ(Above(), 50.0f);

    bar->SetValue(0.5f);
    EXPECT_EQ(Above(), 400.0f);
    world.Press({510.0f, 101.0f});
    world.Release({510.0f, 101.0f});
    EXPECT_EQ(Above(), 800.0f);
    EXPECT_EQ(bar->value(), 0.0f);
}

TEST_F(ScrollRectTest, ScrollsNoFartherThanNecessaryToShowAnElement) {
    const auto part = world.AddGraphic("Part", {100.0f, -200.0f, 400.0f, 50.0f}, area->content);
    world.RunFrames(1);
    const auto reveal = [&] {
        area->Reveal(*part->rectTransform());
        return Above();
    };
    // The part is 50 pixels high and begins 450 pixels below the top of the content. 200 pixels are
    // visible.
    EXPECT_EQ(reveal(), 300.0f);
    EXPECT_EQ(reveal(), 300.0f);
    area->ScrollTo(1e9f);
    EXPECT_EQ(reveal(), 450.0f);
}

TEST_F(ScrollRectTest, ScrollsByKeysOnlyWhileItHasTheFocus) {
    const auto press = [&](Key key) {
        Devices::Press(key);
        world.RunFrames(1);
        Devices::Release(key);
        return Above();
    };
    EXPECT_EQ(press(Key::End), 0.0f);

    world.Click(inView);
    EXPECT_EQ(press(Key::End), 800.0f);
    EXPECT_LT(press(Key::PageUp), 700.0f);
    EXPECT_EQ(press(Key::Home), 0.0f);
    EXPECT_GT(press(Key::DownArrow), 0.0f);

    world.Click({1000.0f, 1000.0f});
    const float before = Above();
    EXPECT_EQ(press(Key::End), before);
}

TEST(TextArea, ContentHeightFollowsTheText) {
    CanvasWorld world;
    auto object =
        Object::Instantiate(Resources::Load<GameObject>("ui/text_area"), world.canvas->transform());
    auto area = object->GetComponent<ScrollRect>();
    auto text = area->content->GetComponent<RichText>();
    std::string lines;
    for (int i = 0; i < 100; ++i) lines += Format("Line {0}\n", i);
    const auto overhang = [&] {
        return area->content->rect().height -
               dynamic_cast<RectTransform&>(*area->content->parent()).rect().height;
    };

    text->SetText(lines);
    world.RunFrames(1);
    EXPECT_GT(overhang(), 1000.0f);
    area->ScrollTo(1e9f);
    EXPECT_FLOAT_EQ(area->offset(), overhang());

    text->SetText("One line");
    world.RunFrames(1);
    EXPECT_LT(overhang(), 0.0f);
    EXPECT_EQ(area->offset(), 0.0f);
    EXPECT_FALSE(area->verticalScrollbar->gameObject()->activeSelf());
}

TEST(Dropdown, ListClosesAfterAChoiceOrAPressElsewhere) {
    CanvasWorld world;
    auto prefab = Resources::Load<GameObject>("ui/dropdown");
    auto object = Object::Instantiate(prefab, world.canvas->transform());
    auto dropdown = object->GetComponent<Dropdown>();
    dropdown->SetOptions({"North", "East", "South"});
    Told<int> told(dropdown->onValueChanged);
    const auto caption = [&] { return dropdown->captionText->text(); };
    EXPECT_EQ(caption(), "North");
    const auto clickRow = [&](const std::string& option) {
        for (auto& text : dropdown->list->GetComponentsInChildren<RichText>()) {
            const Vector3 place = text->transform()->position();
            if (text->text() == option) return world.Click({place.x, place.y});
        }
        ADD_FAILURE() << "the open list has no row " << option;
    };
    const Vector2 middle{960.0f, 540.0f};

    world.Click(middle);
    clickRow("South");
    EXPECT_EQ(told.Take(), std::vector<int>{2});
    EXPECT_EQ(caption(), "South");
    EXPECT_FALSE(dropdown->list->gameObject()->activeSelf());

    world.Click(middle);
    EXPECT_TRUE(dropdown->list->gameObject()->activeSelf());
    world.Click({10.0f, 10.0f});
    EXPECT_FALSE(dropdown->list->gameObject()->activeSelf());

    dropdown->SetValue(-1);
    EXPECT_EQ(told.Take(), std::vector<int>{-1});
    EXPECT_EQ(caption(), "");
}

}  // namespace
}  // namespace engine
