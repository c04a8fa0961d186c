#include "progression/state/save_data.h"

#include <algorithm>

#include "engine/base/state.h"

namespace game {

namespace {

struct Saves {
    SaveDocument document;
    int slot = 0;
};

}  // namespace

SaveDocument& SaveData::Current() { return engine::State<Saves>().document; }

int SaveData::CurrentSlot() { return engine::State<Saves>().slot; }

void SaveData::SetCurrentSlot(int slot) {
    engine::State<Saves>().slot = std::clamp(slot, 0, SaveDocument::slotCount - 1);
}

bool SaveData::HasAnyUsedSlot() {
    auto& slots = Current().slots;
    return std::any_of(slots.begin(), slots.end(), [](auto& slot) { return slot.used; });
}

}  // namespace game
