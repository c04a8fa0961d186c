#include "ui/ui_handles.h"

#include "engine/canvas/canvas_world.h"

namespace game {
namespace {

TEST(UiHandles, CallBackOnlyForTheirOwnPointerEvent) {
    engine::CanvasWorld world;
    auto row = world.AddGraphic("Row", {100.0f, 100.0f, 100.0f, 50.0f})->gameObject();
    std::string calls;
    auto note = [&](char name) { return [&calls, name](auto&) { calls += name; }; };
    UiHandle::LeftClick.Find(row, note('a'));
    UiHandle::LeftPress.Find(row, note('b'));
    UiHandle::RightClick.Find(row, note('c'));
    UiHandle::RightPress.Find(row, note('d'));
    UiHandle::AnyClick.Find(row, note('e'));
    UiHandle::PointerEnter.Find(row, note('f'));
    UiHandle::PointerExit.Find(row, note('g'));
    UiHandle::PointerExit.Find(row, note('G'));

    auto take = [&] { return std::exchange(calls, ""); };
    const engine::Vector2 inside{150.0f, 120.0f};
    world.MoveTo(inside);
    EXPECT_EQ(take(), "f");
    world.Click(inside);
    EXPECT_EQ(take(), "bae");
    for (auto [button, expected] : {
             std::pair{engine::MouseButton::Right, "dce"},
             {engine::MouseButton::Middle, "e"},
         }) {
        world.Press(inside, button);
        world.Release(inside, button);
        EXPECT_EQ(take(), expected);
    }
    world.MoveTo({0.0f, 0.0f});
    EXPECT_EQ(take(), "gG");
}

}  // namespace
}  // namespace game
