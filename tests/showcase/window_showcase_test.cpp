#include <set>

#include "engine/animation/animation.h"
#include "engine/canvas/canvas_group.h"
#include "engine/scene/scene_manager.h"
#include "engine/text/input_field.h"
#include "engine/text/rich_text.h"
#include "game_world.h"

namespace game {
namespace {

using engine::Devices;
using engine::GameObject;
using engine::GamepadButton;
using engine::Key;
using engine::MouseButton;
using engine::Ref;
using engine::Vector2;

/// The scene `windows`, as somebody goes through it who has one device alone.
class WindowShowcaseTest : public testing::Test {
protected:
    WindowShowcaseTest() {
        engine::SceneManager::LoadScene("windows");
        world_.RunFrames(3);
    }

    template <class Button>
    void Tap(Button button) {
        Devices::Press(button);
        world_.RunFrames(1);
        Devices::Release(button);
        // What opens or closes has done so then.
        world_.RunFrames(20);
    }
    void Click(const char* object) {
        const auto place = Find(object)->transform()->position();
        Devices::MovePointer({place.x, place.y});
        world_.RunFrames(1);
        Tap(MouseButton::Left);
    }
    Ref<GameObject> Find(const char* path) {
        return GameObject::Find("Interface")->transform()->Find(path)->gameObject();
    }
    std::string TextOf(const char* path) {
        return Find(path)->GetComponent<engine::RichText>()->text();
    }

    /// What each item of the menu opens.
    static constexpr const char* windows[] = {"Stages", "Names",    "Goods",   "Upgrades",
                                              "Topics", "Settings", "Question"};

    template <class Button>
    void OpenAllWindows(Button confirm, Button cancel, Button next) {
        for (const char* window : windows) {
            Tap(confirm);
            EXPECT_TRUE(Find(window)->activeSelf()) << window;
            Tap(next);
            Tap(cancel);
            EXPECT_FALSE(Find(window)->activeSelf()) << window;
            Tap(next);
        }
    }

    GameWorld world_;
};

TEST_F(WindowShowcaseTest, NeedsOnlyAKeyboard) {
    OpenAllWindows(Key::Enter, Key::Escape, Key::RightArrow);
    Tap(Key::Escape);
    EXPECT_TRUE(Find("Question")->activeSelf()) << "there is a way back from the menu, too";
    Tap(Key::Escape);

    Tap(Key::RightArrow);
    Tap(Key::Enter);
    Tap(Key::Enter);
    Devices::Type("Anna");
    Tap(Key::Enter);
    EXPECT_EQ(Find("Names/Window/Row1/Name")->GetComponent<engine::InputField>()->text(), "Anna");
    EXPECT_TRUE(Find("Names")->activeSelf()) << "what ends the typing does nothing else";
}

TEST_F(WindowShowcaseTest, AnOpenWindowIsTheOnlyThingThatIsLit) {
    const auto flame = Find("Menu/Marker/Flame")->GetComponent<engine::Animation>();
    EXPECT_TRUE(flame->isPlaying());
    Tap(Key::Enter);
    EXPECT_EQ(Find("Stages/Veil")->GetComponent<engine::CanvasGroup>()->alpha, 1.0f);
    EXPECT_FALSE(flame->isPlaying());
    Tap(Key::Escape);
    EXPECT_TRUE(flame->isPlaying());
}

TEST_F(WindowShowcaseTest, NeedsOnlyAGamepad) {
    Devices::PlugGamepad(engine::GamepadFamily::Letters, "Pad");
    OpenAllWindows(GamepadButton::South, GamepadButton::East, GamepadButton::DpadRight);
}

TEST_F(WindowShowcaseTest, NeedsOnlyAMouse) {
    for (size_t i = 0; i < std::size(windows); ++i) {
        Click(("Menu/Item" + std::to_string(i + 1)).c_str());
        EXPECT_TRUE(Find(windows[i])->activeSelf()) << windows[i];
        Tap(MouseButton::Right);
        EXPECT_FALSE(Find(windows[i])->activeSelf()) << windows[i];
    }
    Click("Menu/Item6");
    Click("Settings/Window/Language/Next");
    EXPECT_EQ(TextOf("Settings/Window/Title"), "设置");
    EXPECT_EQ(TextOf("Menu/Item6"), "设置");
}

TEST_F(WindowShowcaseTest, ShowsTheControlsOfTheDeviceInUse) {
    Devices::PlugGamepad(engine::GamepadFamily::Letters, "Pad");
    std::set<std::string> hints;
    Tap(Key::RightArrow);
    hints.insert(TextOf("Hints/Label"));
    Tap(GamepadButton::DpadRight);
    hints.insert(TextOf("Hints/Label"));
    Click("Menu/Item1");
    hints.insert(TextOf("Hints/Label"));
    EXPECT_EQ(hints.size(), 3u);
}

}  // namespace
}  // namespace game
