#include "ui/menu_cursor.h"

#include "audio/audio_manager.h"
#include "core/core_utilities.h"
#include "input/input_actions.h"
#include "ui/ui_row_widget.h"

namespace game {

using engine::Ref;
using engine::Vector2Int;

void MenuCursor::Select(int index, bool sound) {
    const int count = static_cast<int>(Items().size());
    for (int steps = 0; index != none && !Items()[index]->enabled() && steps < maxSteps; ++steps) {
        index = CoreUtilities::StepWrap(index, false, 0, count);
    }
    RowCursor::Select(index, sound);
}

void MenuCursor::Confirm() {
    playConfirmSound = true;
    if (onConfirm) onConfirm();
    if (playConfirmSound) AudioManager::PlaySfx(confirmSound);
}

void MenuCursor::Cancel() {
    if (onCancel) onCancel();
    AudioManager::PlaySfx(cancelSound);
}

bool HorizontalMenuCursor::IsPrevious() const { return InputActions::IsMenuLeftRepeat(); }
bool HorizontalMenuCursor::IsNext() const { return InputActions::IsMenuRightRepeat(); }

void GridCursor::Init(std::vector<Ref<UiRowWidget>> items, int columnCount, int rowCount) {
    RowCursor::Init(std::move(items));
    columnCount_ = columnCount;
    rowCount_ = rowCount;
}

Vector2Int GridCursor::ReadWay() const { return InputActions::GetMenuStep(); }

int GridCursor::Step(int index, Vector2Int way) const {
    if (index == none) return 0;
    return CoreUtilities::StepGrid(index, way.x, way.y, columnCount_, rowCount_);
}

}  // namespace game
