#include "ui/cursor_visibility.h"

#include "engine/app/cursor.h"
#include "engine/graphics/texture.h"
#include "ui/ui_world.h"

namespace game {
namespace {

using engine::Cursor;
using engine::Devices;
using engine::GamepadButton;
using engine::Key;
using engine::Vector2;

class CursorVisibilityTest : public testing::Test {
protected:
    CursorVisibilityTest() {
        button_ = world_.AddGraphic("Button", {0.0f, 0.0f, 200.0f, 200.0f})->gameObject();
        world_.Add<CursorVisibility>("Pointer");
        Devices::PlugGamepad(engine::GamepadFamily::Letters, "Pad");
    }

    bool IsOverButton() { return engine::EventSystem::current()->IsPointerOver(*button_); }

    UiWorld world_;
    engine::Texture2D texture_{32, 32};
    engine::Ref<engine::GameObject> button_;
};

TEST_F(CursorVisibilityTest, HidesThePointerFromWhoeverSteersOtherwise) {
    VisualConfig::Instance()->CursorTexture = &texture_;
    world_.RunFrames(1);
    EXPECT_FALSE(Cursor::visible()) << "nobody has touched the mouse yet";

    for (const bool isPad : {false, true}) {
        world_.MoveTo({100.0f, 100.0f + (isPad ? 10.0f : 0.0f)});
        EXPECT_TRUE(Cursor::visible());
        EXPECT_TRUE(IsOverButton()) << "the movement that shows it counts already";

        if (isPad) {
            world_.Tap(GamepadButton::South);
        } else {
            world_.Tap(Key::A);
            world_.Run(2.5f);
            EXPECT_TRUE(IsOverButton());
            world_.Run(1.0f);
        }
        EXPECT_FALSE(Cursor::visible());
        world_.RunFrames(1);
        EXPECT_FALSE(IsOverButton());
    }
}

TEST_F(CursorVisibilityTest, LeavesTheSystemsOwnPointerAlone) {
    world_.MoveTo({100.0f, 100.0f});
    world_.Tap(GamepadButton::South);
    world_.RunFrames(1);
    EXPECT_TRUE(Cursor::visible());
    EXPECT_TRUE(IsOverButton());
}

}  // namespace
}  // namespace game
