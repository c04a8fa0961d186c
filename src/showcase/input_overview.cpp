#include "showcase/input_overview.h"

#include "core/engine_utilities.h"
#include "engine/base/format.h"
#include "engine/object/describe.h"
#include "engine/text/rich_text.h"
#include "engine/widgets/button.h"
#include "input/device_code.h"
#include "input/device_input.h"
#include "input/input_actions.h"

namespace game {

using engine::Color;
using engine::Format;
using engine::GameObject;
using engine::Ref;
using engine::RichText;
using engine::Transform;

namespace {

std::optional<Color> LightOf(ButtonState state) {
    switch (state) {
        case ButtonState::None: return std::nullopt;
        case ButtonState::Pressed: return Color{0.66f, 0.40f, 0.10f};
        case ButtonState::Held: return Color{0.50f, 0.29f, 0.07f};
        default: return Color{0.18f, 0.34f, 0.47f};
    }
}

void SetText(const GameObject& tile, std::string_view child, std::string_view text) {
    EngineUtilities::FindChildComponent<RichText>(tile.transform(), child)
        ->SetText(std::string(text));
}

}  // namespace

void InputOverview::Describe(engine::Type<InputOverview>& type) {
    type.Base<Behaviour>();
    type.Field("codeTile", &InputOverview::codeTile);
    type.Field("actionTile", &InputOverview::actionTile);
    type.Field("keyboard", &InputOverview::keyboard);
    type.Field("mouse", &InputOverview::mouse);
    type.Field("gamepad", &InputOverview::gamepad);
    type.Field("actions", &InputOverview::actions);
    type.Field("message", &InputOverview::message);
    type.Field("device", &InputOverview::device);
    type.OnStart(&InputOverview::Start);
    type.OnUpdate(&InputOverview::Update);
}

void InputOverview::Start() {
    AddCodes(keyboard, DeviceCode::Delete, DeviceCode::EitherCtrl);
    AddCodes(mouse, DeviceCode::MouseLeft, DeviceCode::WheelDown);
    AddCodes(gamepad, DeviceCode::PadNorth, DeviceCode::RightTiltDownRight);
    for (int action = 0; action < InputAction::count; ++action) AddAction(action);
    ShowKeys();
}

void InputOverview::AddCodes(const Ref<Transform>& parent, int first, int last) {
    int place = 0;
    for (int code = first; code <= last; ++code) {
        const auto name = DeviceCode::GetDisplayName(code);
        if (!name.empty()) {
            codeTiles_.push_back({code, OverviewTile(codeTile, parent, place++, name)});
        }
    }
}

void InputOverview::AddAction(int action) {
    OverviewTile& tile = actionTiles_[action];
    tile = OverviewTile(actionTile, actions, action, InputBindings::GetActionDisplayName(action));
    const auto button = tile.object().GetComponent<engine::Button>();
    button->SetInteractable(InputBindings::HasActionTextId(action));
    button->onClick.AddListener([this, action] {
        chosen_ = action;
        message->SetText(Format("{0}: press its new key or gamepad button.",
                                InputBindings::GetActionDisplayName(action)));
    });
}

void InputOverview::ShowKeys() {
    for (int action = 0; action < InputAction::count; ++action) {
        SetText(actionTiles_[action].object(), "Keys",
                InputActions::GetBinding(action).GetDisplayText());
    }
}

void InputOverview::Update() {
    for (auto& [code, tile] : codeTiles_) tile.Show(LightOf(DeviceInput::GetButtonState(code)));
    for (int action = 0; action < InputAction::count; ++action) {
        actionTiles_[action].Show(LightOf(InputActions::GetBinding(action).GetState()));
    }
    device->SetText(std::string(DeviceInput::GetDeviceLabel(DeviceInput::get_LastDevice())));
    if (chosen_ >= 0) Rebind(chosen_);
}

void InputOverview::Rebind(int action) {
    const int key = InputBindings::CapturePressedKey();
    const int code = key ? key : InputBindings::CapturePressedPad();
    if (!code) return;
    chosen_ = -1;

    if (!InputBindings::IsCodeFree(InputBindings::GetDefaultBindings(), code)) {
        message->SetText(
            Format("{0} is reserved for another action.", DeviceCode::GetDisplayName(code)));
        return;
    }
    BindingTable& bindings = InputActions::get_CurrentBindings();
    const ActionCodes before =
        key ? InputBindings::GetKey1Codes(bindings) : InputBindings::GetPad1Codes(bindings);
    const ActionCodes after = key ? InputBindings::RebindKey(bindings, action, code)
                                  : InputBindings::RebindPad(bindings, action, code);
    (key ? InputBindings::SetKey1Codes : InputBindings::SetPad1Codes)(bindings, after);
    ShowKeys();

    std::string text = Format("{0} now uses {1}.", InputBindings::GetActionDisplayName(action),
                              DeviceCode::GetDisplayName(code));
    for (int other = 0; other < InputAction::count; ++other) {
        if (other == action || after[other] == before[other]) continue;
        text += Format(" {0} now uses {1}.", InputBindings::GetActionDisplayName(other),
                       DeviceCode::GetDisplayName(after[other]));
    }
    message->SetText(std::move(text));
}

}  // namespace game
