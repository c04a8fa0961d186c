#include "input/input_actions.h"

#include "input/device_code.h"
#include "input/input_world.h"

namespace game {
namespace {

/// The frames in which `isTrue` holds, while frames come 64 times a second.
template <class Condition>
std::vector<int> FramesOf(InputWorld& world, int frames, Condition isTrue) {
    std::vector<int> found;
    for (int frame = 1; frame <= frames; ++frame) {
        world.RunFrame(1.0f / 64.0f);
        if (isTrue()) found.push_back(frame);
    }
    return found;
}

TEST(InputActions, AHeldDirectionRepeatsAfterHalfASecondAndThenFourTimesASecond) {
    InputWorld world(
        "1 keyboard press S\n70 keyboard release S\n71 keyboard press DownArrow\n"
        "72 keyboard release DownArrow");
    EXPECT_EQ(FramesOf(world, 130, InputActions::IsMenuDownRepeat),
              (std::vector{1, 33, 49, 65, 71}));
}

TEST(InputActions, ALateFrameRepeatsOnceAndKeepsThePace) {
    InputWorld world("1 keyboard press S");
    auto repeats = [&](float seconds) {
        world.RunFrame(seconds);
        return InputActions::IsMenuDownRepeat();
    };
    EXPECT_TRUE(repeats(0.0625f));
    EXPECT_TRUE(repeats(0.5f));
    EXPECT_TRUE(repeats(0.8125f));  // three repeats were due
    EXPECT_FALSE(repeats(0.125f));
    EXPECT_TRUE(repeats(0.0625f));
}

TEST(InputActions, ALongPressIsToldOnce) {
    InputWorld world("1 keyboard press LeftShift\n1 keyboard press F");
    EXPECT_EQ(FramesOf(world, 130, InputActions::IsToggleLongPressed), std::vector{33});
}

TEST(InputActions, ABlockedPressReachesNobodyInTheSameFrame) {
    InputWorld world(
        "1 keyboard press Enter\n1 keyboard press Escape\n1 mouse press Right\n"
        "2 keyboard release Enter\n2 keyboard release Escape\n2 mouse release Right\n"
        "3 keyboard press Enter\n3 keyboard press Escape\n3 mouse press Right");
    world.RunFrame();
    EXPECT_TRUE(InputActions::IsConfirmPressed());
    InputActions::BlockConfirm();
    EXPECT_FALSE(InputActions::IsConfirmPressed());
    EXPECT_TRUE(InputActions::IsCancelPressed());
    EXPECT_TRUE(InputActions::IsRightClickPressed());
    InputActions::BlockCancel();
    EXPECT_FALSE(InputActions::IsCancelPressed());
    EXPECT_FALSE(InputActions::IsRightClickPressed());
    EXPECT_TRUE(InputActions::IsRightButtonPressed());

    world.RunFrame();
    world.RunFrame();
    EXPECT_TRUE(InputActions::IsConfirmPressed());
    EXPECT_TRUE(InputActions::IsCancelPressed());
}

TEST(InputActions, ReboundKeysCountAtOnceAndLeaveTheDefaultsAlone) {
    InputWorld world("1 keyboard press G");
    auto& bindings = InputActions::get_CurrentBindings();
    InputBindings::SetKey1Codes(
        bindings, InputBindings::RebindKey(bindings, InputAction::Confirm, DeviceCode::G));
    world.RunFrame();
    EXPECT_TRUE(InputActions::IsConfirmPressed());
    EXPECT_EQ(InputBindings::GetDefaultBinding(InputAction::Confirm).key1, DeviceCode::Enter);
}

TEST(InputActions, NothingIsPressedWithoutThem) {
    engine::TestWorld world;
    engine::InputScript("1 keyboard press Enter\n1 keyboard press S", "script").PlayNextFrame();
    world.RunFrames(1);
    EXPECT_FALSE(InputActions::IsConfirmPressed());
    EXPECT_FALSE(InputActions::IsMenuDownRepeat());
    EXPECT_FALSE(InputActions::IsLeftClickPressed());
}

/// A handler that woke before the devices.
class Handler : public engine::Behaviour {
public:
    std::string seen;

    static void Describe(engine::Type<Handler>& type) {
        type.Base<Behaviour>();
        type.OnUpdate(&Handler::Look);
    }

private:
    void Look() {
        seen +=
            engine::ToText(static_cast<int>(DeviceInput::GetButtonState(DeviceCode::LeftTiltUp)));
        seen += InputActions::IsConfirmPressed() ? 'c' : '-';
        InputActions::BlockConfirm();
    }
};

TEST(InputActions, HandlersSeeWhatHappensInTheirFrame) {
    auto handler = engine::GameObject::Create()->AddComponent<Handler>();
    handler->gameObject()->AddComponent<DeviceInput>();
    engine::GameObject::Create()->AddComponent<InputActions>();
    engine::InputScript script(
        "1 gamepad plug Letters Pad\n2 gamepad move LeftStickY 1\n2 gamepad press South", "script");
    for (int frame = 0; frame < 3; ++frame) {
        script.PlayNextFrame();
        engine::Frame::Run(1.0f / 60.0f);
    }
    EXPECT_EQ(handler->seen, "0-1c3-");
}

}  // namespace
}  // namespace game
