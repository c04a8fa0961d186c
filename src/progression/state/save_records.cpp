#include "progression/state/save_records.h"

namespace game {

void ViewSettings::BringIntoRange() {
    SetLastStage(lastStage);
    for (int* mode : {&weaponSortMode, &armourSortMode, &handItemSortMode, &equipmentShopSortMode,
                      &itemShopSortModes[0], &itemShopSortModes[1], &itemShopSortModes[2]}) {
        *mode = std::clamp(*mode, 0, 3);
    }
}

}  // namespace game
