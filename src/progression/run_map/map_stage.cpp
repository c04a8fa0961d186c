#include "progression/run_map/map_stage.h"

#include "data/game_constants.h"
#include "progression/items/inventory_storage.h"
#include "progression/items/obtain_statistics.h"

namespace game {

bool MapStage::GiveItem(int itemId) {
    if (itemId == GameConstants::moneyId) return GetBag().AddAmount(itemId, 1);
    if (!GetLoot().AddAmount(itemId, 1)) return false;
    ObtainStatistics::RecordObtained(itemId);
    return true;
}

}  // namespace game
