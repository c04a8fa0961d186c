#include "engine/gui/gui.h"

#include "engine/app/screen.h"
#include "engine/canvas/canvas_world.h"
#include "engine/graphics/recording_backend.h"

namespace engine {
namespace {

class Panel : public GUIBehaviour {
public:
    std::function<void()> draw = [] {};
    int runs = 0;
    int repaints = 0;

    static void Describe(Type<Panel>& type) { type.Base<GUIBehaviour>(); }

protected:
    void OnGUI() override {
        ++runs;
        repaints += GUI::isRepaint();
        draw();
    }
};

/// Around all that lies on top of the screen, counted from the top left corner as the GUI does.
Rect Shown() {
    const auto& corners = RecordingBackend::current().overScreen().back().vertices();
    if (corners.empty()) return {};
    Box box;
    for (const DrawVertex& corner : corners) box.Add(corner.position);
    const Vector3 size = box.high - box.low;
    return {box.low.x, static_cast<float>(Screen::height()) - box.high.y, size.x, size.y};
}

TEST(GUI, RunsTwiceAFrameWhileItIsSwitchedOn) {
    TestWorld world;
    auto panel = world.Add<Panel>();
    world.RunFrames(3);
    EXPECT_EQ(panel->runs, 6);
    EXPECT_EQ(panel->repaints, 3);
    panel->SetEnabled(false);
    world.RunFrames(1);
    EXPECT_EQ(panel->runs, 6);
    EXPECT_FALSE(GUI::isRepaint());
}

TEST(GUI, DrawsPicturesOverTheCanvases) {
    CanvasWorld world;
    world.canvas->sortingOrder = 1000;
    auto pointer = Asset::Create<Texture2D>(40, 20);
    auto panel = world.Add<Panel>();
    struct Case {
        const char* name;
        Rect rect;
        ScaleMode mode;
        Rect shown;
    };
    for (const Case& c : {
             Case{"stretched", {10, 20, 100, 100}, ScaleMode::StretchToFill, {10, 20, 100, 100}},
             Case{"into a high one", {10, 20, 100, 100}, ScaleMode::ScaleToFit, {10, 45, 100, 50}},
             Case{"into a wide one", {0, 0, 100, 10}, ScaleMode::ScaleToFit, {40, 0, 20, 10}},
         }) {
        panel->draw = [&] { GUI::DrawTexture(c.rect, pointer, c.mode); };
        world.RunFrames(1);
        EXPECT_EQ(Shown(), c.shown) << c.name;
        EXPECT_EQ(RecordingBackend::current().overScreen().back().batches()[0].paint.texture,
                  pointer);
    }
    panel->draw = [&] { GUI::DrawTexture({0, 0, 9, 9}, nullptr); };
    world.RunFrames(1);
    EXPECT_EQ(Shown(), Rect()) << "there is no texture";
}

TEST(GUI, WritesFromTheTopLeftCornerDown) {
    TestWorld world;
    auto panel = world.Add<Panel>();
    GUIStyle style;
    style.textColor = Color::red;
    const auto show = [&](int fontSize) {
        style.fontSize = fontSize;
        panel->draw = [&] { GUI::Label({100, 50, 300, 200}, "<b>60</b>", style); };
        world.RunFrames(1);
        return Shown();
    };
    const Rect small = show(20);
    EXPECT_NEAR(small.x, 100.0f, 5.0f);
    EXPECT_NEAR(small.y, 50.0f, 10.0f);
    EXPECT_NEAR(show(40).width, small.width * 2.0f, 1.0f);
    const DrawList& list = RecordingBackend::current().overScreen().back();
    EXPECT_EQ(list.vertices().size(), 9u * 4) << "it reads no markup";
    EXPECT_EQ(list.vertices()[0].color, (Color32{255, 0, 0, 255}));
}

TEST(GUI, KnowsThePointer) {
    CanvasWorld world;
    auto panel = world.Add<Panel>();
    Vector2 seen;
    panel->draw = [&] { seen = GUI::mousePosition(); };
    world.MoveTo({30.0f, 1000.0f});
    EXPECT_EQ(seen, Vector2(30.0f, 80.0f));
}

}  // namespace
}  // namespace engine
