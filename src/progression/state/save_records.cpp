#include "progression/state/save_records.h"

#include <algorithm>

namespace game {

void ViewSettings::BringIntoRange() {
    lastStage = std::clamp(lastStage, 1, 3);
    for (int* mode :
         {&weaponSortMode, &armourSortMode, &handItemSortMode, &equipmentShopSortMode}) {
        *mode = std::clamp(*mode, 0, 3);
    }
    for (int& page : itemShopPages) page = std::max(page, 0);
}

}  // namespace game
