#include "input/input_bindings.h"

#include "input/device_code.h"
#include "input/input_world.h"

namespace game {
namespace {

const BindingTable& Defaults() { return InputBindings::GetDefaultBindings(); }

TEST(InputBindings, ANewCodeMovesOnlyThoseWhoSwapWithIt) {
    struct Family {
        ActionCodes codes;
        int first;
        int last;
    };
    for (const auto& [codes, first, last] : {
             Family{InputBindings::GetKey1Codes(Defaults()), 1, 105},
             Family{InputBindings::GetPad1Codes(Defaults()), 141, 152},
         }) {
        ASSERT_FALSE(InputBindings::HasConflict(codes));
        for (int action = 0; action < InputAction::count; ++action) {
            if (!InputBindings::HasActionTextId(action) || !codes[action]) continue;
            for (int code = first; code <= last; ++code) {
                if (!InputBindings::IsCodeFree(Defaults(), code)) continue;
                SCOPED_TRACE(engine::Format("{0} for {1}", DeviceCode::GetDisplayName(code),
                                            InputBindings::GetActionDisplayName(action)));

                const ActionCodes result = InputBindings::Rebind(codes, action, code);

                EXPECT_EQ(result[action], code);
                EXPECT_FALSE(InputBindings::HasConflict(result));
                for (int other = 0; other < InputAction::count; ++other) {
                    if (other == action || result[other] == codes[other]) continue;
                    EXPECT_TRUE(InputBindings::HasActionTextId(other));
                    EXPECT_EQ(result[other], codes[other] == code ? codes[action] : code);
                }
            }
        }
    }
}

TEST(InputBindings, OnlyActionsOfOneScreenSwap) {
    const ActionCodes keys = InputBindings::GetKey1Codes(Defaults());
    ActionCodes expected = keys;
    // The grid reads E and Q, the battle too, the menus neither.
    std::swap(expected[InputAction::GridTransfer], expected[InputAction::GridAlternative]);
    EXPECT_EQ(InputBindings::Rebind(keys, InputAction::GridTransfer, DeviceCode::E), expected);
}

TEST(InputBindings, UnboundActionsStaySoWhenOneOfThemGetsACode) {
    ActionCodes pads = InputBindings::GetPad1Codes(Defaults());
    ActionCodes expected = pads;
    expected[InputAction::SelectSlot0] = DeviceCode::PadSouth;
    expected[InputAction::Confirm] = 0;
    EXPECT_EQ(InputBindings::Rebind(pads, InputAction::SelectSlot0, DeviceCode::PadSouth),
              expected);
}

TEST(InputBindings, KeysThatFixedActionsNeedAreNotFree) {
    const std::pair<int, bool> cases[] = {
        {DeviceCode::W, true},                 // others can give it away
        {DeviceCode::G, true},                 // nobody has it
        {DeviceCode::F, true},                 // needed only together with Shift
        {DeviceCode::UpArrow, false},          // a second key
        {DeviceCode::Escape, false},           // a second key
        {DeviceCode::PadSouth, true},          //
        {DeviceCode::DpadUp, false},           // a second button
        {DeviceCode::RightStickUp, false},     // the first one of an action that stays as it is
        {DeviceCode::RightStickPress, false},  //
        {DeviceCode::MouseLeft, false},        // neither a key nor on a gamepad
    };
    for (auto [code, isFree] : cases) {
        EXPECT_EQ(InputBindings::IsCodeFree(Defaults(), code), isFree)
            << DeviceCode::GetDisplayName(code);
    }
}

TEST(InputBindings, EachActionThatCanBeReboundIsFoundAgainInASave) {
    int count = 0;
    for (int action = 0; action < InputAction::count; ++action) {
        if (!InputBindings::HasActionTextId(action)) continue;
        ++count;
        EXPECT_EQ(InputBindings::ActionFromTextId(EnumAttributes::GetTextId(action)), action);
    }
    EXPECT_EQ(count, 35);
    EXPECT_EQ(InputBindings::ActionFromTextId(-1), -1);
    EXPECT_EQ(InputBindings::ActionFromTextId(4711), -1);
}

TEST(InputBindings, CapturesWhatIsPressedButNoKeysOfTheSystem) {
    InputWorld world(
        "1 keyboard press LeftMeta\n2 keyboard press G\n"
        "3 gamepad plug Letters Pad\n4 gamepad press LeftStickPress\n5 gamepad press West");
    std::vector<std::pair<int, int>> captured;
    for (int frame = 0; frame < 6; ++frame) {
        world.RunFrame();
        captured.emplace_back(InputBindings::CapturePressedKey(),
                              InputBindings::CapturePressedPad());
    }
    EXPECT_EQ(captured,
              (std::vector<std::pair<int, int>>{
                  {0, 0}, {DeviceCode::G, 0}, {0, 0}, {0, 0}, {0, DeviceCode::PadWest}, {0, 0}}));
}

TEST(BindingRecord, IsOneButtonWithAllItsKeys) {
    InputWorld world(
        "1 keyboard press A\n2 keyboard press LeftArrow\n3 keyboard release A\n"
        "4 keyboard release LeftArrow");
    BindingRecord record = Defaults()[InputAction::MenuLeft];
    EXPECT_EQ(world.Record(5, [&] { return record.GetState(); }), "13320");
}

TEST(BindingRecord, ADisabledSecondKeyDoesNothing) {
    InputWorld world("1 keyboard press LeftArrow");
    BindingRecord record = Defaults()[InputAction::BoardLeft];
    record.key2Disabled = true;
    EXPECT_EQ(world.Record(2, [&] { return record.GetState(); }), "00");
}

TEST(BindingRecord, AKeyWithAModifierNeedsBothInAnyOrder) {
    InputWorld world(
        "1 keyboard press F\n2 keyboard press RightShift\n4 keyboard release F\n"
        "6 keyboard press F\n7 keyboard release RightShift");
    const BindingRecord& record = Defaults()[InputAction::ToggleUi];
    EXPECT_EQ(world.Record(8, [&] { return record.GetState(); }), "01320120");
}

TEST(BindingRecord, WritesDownItsKeys) {
    EXPECT_EQ(Defaults()[InputAction::Cancel].GetDisplayText(), "Backspace/Escape/East");
    EXPECT_EQ(Defaults()[InputAction::ToggleUi].GetDisplayText(), "Shift+F");
    EXPECT_EQ(BindingRecord().GetDisplayText(), "");
}

}  // namespace
}  // namespace game
