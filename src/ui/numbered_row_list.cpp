#include "ui/numbered_row_list.h"

#include "config/visual_config.h"
#include "core/engine_utilities.h"
#include "engine/base/format.h"
#include "engine/canvas/image.h"
#include "engine/text/rich_text_base.h"

namespace game {

NumberedRow::NumberedRow(const engine::Ref<engine::Transform>& parent, int index) {
    const int number = index + 1;
    rowObject = EngineUtilities::FindChild(
        parent, engine::Format("Row{0}{1}", number < 10 ? "0" : "", number));
    if (!rowObject) return;
    icon = EngineUtilities::FindChildComponent<engine::Image>(rowObject->transform(), "Icon");
    label =
        EngineUtilities::FindChildComponent<engine::RichTextBase>(rowObject->transform(), "Label");
    rowObject->SetActive(false);
}

void NumberedRowList::Init(const engine::Component& root, bool useListRowCount) {
    useListRowCount_ = useListRowCount;
    rows.clear();
    for (int i = 0; i < RowCount(); ++i) rows.emplace_back(root.transform(), i);
}

int NumberedRowList::RowCount() const {
    return UsesOtherRowCount() ? VisualConfig::get_UnitEffectRowCount()
                               : VisualConfig::get_SlotEffectRowCount();
}

}  // namespace game
