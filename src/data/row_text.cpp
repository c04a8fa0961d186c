#include "data/row_text.h"

#include "data/data_tables.h"
#include "data/formatted_texts.h"
#include "data/rows/run_map.h"

namespace game {

std::optional<RowTextEntry> RowTextEntry::Build(const MapEventRow& row, int index) {
    if (index < 0 || index >= static_cast<int>(row.options.size())) return std::nullopt;
    RowTextEntry entry;
    for (const int id : row.options[index].effectIds) {
        if (id == 0) continue;
        const MapEventEffectRow* effect = DataTables::GetMapEventEffect(id);
        entry.OptionRows.push_back(effect);
        entry.HasHarm |= effect->mark == 1;
    }
    return entry;
}

RowText RowText::BuildFromMapEvent(int id) {
    const MapEventRow& row = *DataTables::GetMapEvent(id);
    RowText text{&row, LocalizedText(row.nameTextId), {}, {}};
    for (int i = 0; i < static_cast<int>(row.options.size()); ++i) {
        const int textId = row.options[i].textId;
        if (textId == 0) continue;
        text.Entries.push_back(*RowTextEntry::Build(row, i));
        text.EntryTexts.push_back(MarkerIconText(textId, text.Entries.back()));
    }
    return text;
}

}  // namespace game
