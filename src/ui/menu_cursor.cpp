#include "ui/menu_cursor.h"

#include "core/audio_manager.h"
#include "core/core_utilities.h"
#include "core/sfx_request_queue.h"
#include "core/sound_bank.h"
#include "input/device_input.h"
#include "input/input_actions.h"
#include "ui/ui_row_widget.h"

namespace game {

using engine::Ref;
using engine::Vector2Int;

namespace {

void Invoke(const std::function<void()>& callback) {
    if (callback) callback();
}

/// The player asks for the first direction, for the second, or for none. Both keys are asked in
/// every frame, or they would not repeat.
int ReadAxis(bool back, bool forth) { return back ? -1 : forth ? 1 : 0; }
int ReadSides() {
    return ReadAxis(InputActions::IsMenuLeftRepeat(), InputActions::IsMenuRightRepeat());
}
int ReadHeights() {
    return ReadAxis(InputActions::IsMenuUpRepeat(), InputActions::IsMenuDownRepeat());
}

}  // namespace

void MenuCursor::Init(std::vector<Ref<UiRowWidget>> items) {
    items_ = std::move(items);
    confirmSound = SoundBank::get_DecideSfx();
    cancelSound = SoundBank::get_BuzzerSfx();
}

bool MenuCursor::Update(int inputs) {
    selectedByPointer = rowPressed = cancelledByPointer = false;
    if (inputs & Keys) {
        const Vector2Int way = ReadKeys();
        if (way != Vector2Int::zero) {
            Move(way);
            return true;
        }
        if (!HasNoSelection() && InputActions::IsConfirmPressed()) {
            Confirm();
            return true;
        }
        if (InputActions::IsCancelPressed()) {
            Cancel();
            return true;
        }
    }
    return FollowPointer(inputs);
}

void MenuCursor::Move(Vector2Int way) {
    int index = HasNoSelection() ? last_ : selected_;
    for (size_t steps = 0; steps < items_.size(); ++steps) {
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
        const int index = static_cast<int>(pressed - items_.begin());
        selectedByPointer = true;
        if (index != selected_) Select(index, true);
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
    for (size_t i = 0; i < items_.size(); ++i) {
        if (items_[i]->enabled() && items_[i]->ContainsPointer()) return static_cast<int>(i);
    }
    return none;
}

void MenuCursor::Select(int index, bool sound) {
    if (index != none) {
        for (size_t steps = 0; steps < items_.size() && !items_[index]->enabled(); ++steps) {
            index = CoreUtilities::StepWrap(index, false, 0, static_cast<int>(items_.size()));
        }
        last_ = index;
        if (sound) SfxRequestQueue::set_RepeatRequest(true);
    }
    selected_ = index;
    Invoke(onSelect);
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
        EngineUtilities::SetActiveIfChanged(highlight, selected_ == static_cast<int>(i));
    }
}

Vector2Int MenuCursor::ReadKeys() const { return {0, ReadHeights()}; }
Vector2Int VerticalMenuCursor::ReadKeys() const { return {ReadSides(), 0}; }
Vector2Int GridCursor::ReadKeys() const { return {ReadSides(), ReadHeights()}; }

int MenuCursor::Step(int index, Vector2Int way) const {
    return CoreUtilities::StepWrap(index, way.x + way.y < 0, 0, static_cast<int>(items_.size()));
}

void GridCursor::Init(std::vector<Ref<UiRowWidget>> items, int columnCount, int rowCount) {
    MenuCursor::Init(std::move(items));
    columnCount_ = columnCount;
    rowCount_ = rowCount;
}

int GridCursor::Step(int index, Vector2Int way) const {
    if (index == none) return 0;
    return CoreUtilities::StepGrid(index, way.x, way.y, columnCount_, rowCount_);
}

}  // namespace game
