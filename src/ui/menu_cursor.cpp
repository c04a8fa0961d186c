#include "ui/menu_cursor.h"

#include "audio/audio_manager.h"
#include "audio/sfx_request_queue.h"
#include "audio/sound_bank.h"
#include "core/core_utilities.h"
#include "input/device_input.h"
#include "input/input_actions.h"
#include "ui/ui_row_widget.h"

namespace game {

using engine::Ref;
using engine::Vector2Int;

namespace {

/// Where nothing can be chosen, the walk ends after so many steps.
constexpr int maxSteps = 1000;

void Invoke(const std::function<void()>& callback) {
    if (callback) callback();
}

/// The player asks for the first direction, for the second, or for none. Both keys are asked in
/// every frame, or they would not repeat.
int ReadAxis(bool back, bool forth) { return back ? -1 : forth ? 1 : 0; }

}  // namespace

void MenuCursor::Init(std::vector<Ref<UiRowWidget>> items) {
    items_ = std::move(items);
    confirmSound = SoundBank::get_DecideSfx();
    cancelSound = SoundBank::get_BuzzerSfx();
}

bool MenuCursor::Update(int inputs) {
    selectedByPointer = rowPressed = cancelledByPointer = false;
    if (inputs & Keys) {
        const Vector2Int way = ReadWay();
        if (way != Vector2Int::zero && !items_.empty()) {
            Move(way);
            return true;
        }
        if (CanConfirm() && IsConfirm()) {
            Confirm();
            return true;
        }
        if (IsCancel()) {
            Cancel();
            return true;
        }
    }
    return FollowPointer(inputs);
}

void MenuCursor::Move(Vector2Int way) {
    int index = HasNoSelection() ? last_ : selected_;
    for (int steps = 0; steps < maxSteps; ++steps) {
        index = Step(index, way);
        if (items_[index]->enabled()) break;
    }
    Select(index, true);
}

bool MenuCursor::FollowPointer(int inputs) {
    const bool looksAnew = std::exchange(pointerReselect, false);
    if (inputs & Hover && (looksAnew || DeviceInput::PointerMoved())) {
        const int hovered = FindHovered();
        if (looksAnew || hovered != selected_) {
            selectedByPointer = true;
            Select(hovered, true);
        }
    }
    const auto pressed = std::ranges::find_if(
        items_, &UiRowWidget::WasPressedThisFrame, [](auto& row) -> auto& { return *row; });
    rowPressed = pressed != items_.end();
    if (rowPressed && inputs & Press) {
        selectedByPointer = true;
        Select(static_cast<int>(pressed - items_.begin()), true);
        Confirm();
        return true;
    }
    if (inputs & RightClick && InputActions::IsRightClickPressed()) {
        cancelledByPointer = true;
        Cancel();
        return true;
    }
    return false;
}

int MenuCursor::FindHovered() const {
    int hovered = none;
    for (size_t i = 0; i < items_.size(); ++i) {
        if (items_[i]->enabled() && items_[i]->ContainsPointer()) hovered = static_cast<int>(i);
    }
    return hovered;
}

void MenuCursor::Select(int index, bool sound) {
    if (index != none) {
        index = FindEnabled(index);
        last_ = index;
        if (sound) SfxRequestQueue::set_RepeatRequest(true);
    }
    selected_ = index;
    Invoke(onSelect);
}

int MenuCursor::FindEnabled(int index) const {
    for (int steps = 0; steps < maxSteps && !items_[index]->enabled(); ++steps) {
        index = CoreUtilities::StepWrap(index, false, 0, static_cast<int>(items_.size()));
    }
    return index;
}

void MenuCursor::Confirm() {
    playConfirmSound = true;
    Invoke(onConfirm);
    if (playConfirmSound) AudioManager::PlaySfx(confirmSound);
}

void MenuCursor::Cancel() {
    Invoke(onCancel);
    AudioManager::PlaySfx(cancelSound);
}

void MenuCursor::ShowHighlight() const {
    for (size_t i = 0; i < items_.size(); ++i) {
        const auto highlight = EngineUtilities::FindChild(items_[i]->transform(), "Highlight");
        EngineUtilities::SetActiveIfChanged(highlight, IsSelected(static_cast<int>(i)));
    }
}

bool MenuCursor::IsPrevious() const { return InputActions::IsMenuUpRepeat(); }
bool MenuCursor::IsNext() const { return InputActions::IsMenuDownRepeat(); }
bool MenuCursor::IsConfirm() const { return InputActions::IsConfirmPressed(); }
bool MenuCursor::IsCancel() const { return InputActions::IsCancelPressed(); }

bool HorizontalMenuCursor::IsPrevious() const { return InputActions::IsMenuLeftRepeat(); }
bool HorizontalMenuCursor::IsNext() const { return InputActions::IsMenuRightRepeat(); }

Vector2Int MenuCursor::ReadWay() const { return {0, ReadAxis(IsPrevious(), IsNext())}; }

int MenuCursor::Step(int index, Vector2Int way) const {
    return CoreUtilities::StepWrap(index, way.y < 0, 0, static_cast<int>(items_.size()));
}

void GridCursor::Init(std::vector<Ref<UiRowWidget>> items, int columnCount, int rowCount) {
    MenuCursor::Init(std::move(items));
    columnCount_ = columnCount;
    rowCount_ = rowCount;
}

void GridCursor::Confirm() {
    AudioManager::PlaySfx(confirmSound);
    Invoke(onConfirm);
}

void GridCursor::Cancel() {
    AudioManager::PlaySfx(cancelSound);
    Invoke(onCancel);
}

Vector2Int GridCursor::ReadWay() const {
    return {ReadAxis(InputActions::IsMenuLeftRepeat(), InputActions::IsMenuRightRepeat()),
            ReadAxis(InputActions::IsMenuUpRepeat(), InputActions::IsMenuDownRepeat())};
}

int GridCursor::Step(int index, Vector2Int way) const {
    if (index == none) return 0;
    return CoreUtilities::StepGrid(index, way.x, way.y, columnCount_, rowCount_);
}

}  // namespace game
