#pragma once

#include <optional>
#include <vector>

#include "data/localized_text.h"

namespace game {

struct MapEventRow;
struct MapEventEffectRow;

/// What an option of an event on the run map does.
struct RowTextEntry {
    /// Nothing for an index that is not 0 to 3.
    static std::optional<RowTextEntry> Build(const MapEventRow& row, int index);

    std::vector<const MapEventEffectRow*> OptionRows;
    /// Something of it is marked as harm.
    bool HasHarm = false;
};

/// An event on the run map, as the player reads it.
struct RowText {
    static RowText BuildFromMapEvent(int id);

    const MapEventRow* Row;
    LocalizedText EventName;
    /// Each has its entry at the same place.
    std::vector<LocalizedText> EntryTexts;
    std::vector<RowTextEntry> Entries;
};

}  // namespace game
