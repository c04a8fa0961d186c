#include "services/store/achievement_flag_store.h"

#include <algorithm>

#include "config/balance_config.h"
#include "data/game_constants.h"
#include "data/rows/kinds.h"
#include "progression/items/inventory.h"
#include "progression/state/save_records.h"
#include "progression/state/unlock_flags.h"
#include "services/store/achievements.h"
#include "services/store/platform_service.h"
#include "services/store/platform_service_facade.h"

namespace game {

using enum AchievementId;

namespace {

void Unlock(AchievementId id) {
    auto* service = PlatformServiceFacade::Service();
    if (service && !service->IsUnlocked(id)) service->Unlock(id);
}

void CheckAllUnlocked() {
    auto* service = PlatformServiceFacade::Service();
    for (int id = 1; id < Achievements::count; ++id) {
        if (!service || !service->IsUnlocked(static_cast<AchievementId>(id))) return;
    }
    Unlock(Everything);
}

void CheckStages(const SaveSlot& game) {
    UnlockFlags stages;
    stages.LoadFrom(game.unlocks);
    for (int playMode = 0; playMode <= PlayMode::UnderNoMoon; ++playMode) {
        for (int number = 1; number <= 3; ++number) {
            constexpr AchievementId fires[] = {OldRoad, DrownedWood, LastFire};
            const int stage = GameConstants::GetUnlockId(number, playMode);
            const bool isCleared = stages.IsCleared(stage);
            if (isCleared && playMode != PlayMode::UnderNoMoon) Unlock(fires[number - 1]);
            if (isCleared || stages.GetCounter(stage).MenuExitCount > 0) Unlock(CameHome);
        }
    }
}

void CheckEquipment(const SaveSlot& game) {
    Inventory home;
    home.Load(game.ownedItems);
    const auto equipment = home.GetEquipmentList();
    const auto hasLevel = [&](int level) {
        return std::ranges::any_of(equipment, [&](auto& piece) { return piece.Level >= level; });
    };
    if (hasLevel(2)) Unlock(Improved);
    if (hasLevel(OwnedEntry::maxLevel)) Unlock(Perfected);
    if (std::ssize(equipment) >= BalanceConfig::get_GearCountThreshold()) Unlock(FullRack);
}

}  // namespace

void AchievementFlagStore::OnGameSaved(const SaveSlot& game) {
    const bool hasBeenTaught = game.tutorial.step >= TutorialFlow::stepOfFirstMenu;
    if (hasBeenTaught && game.playMode != PlayMode::UnderNoMoon) Unlock(FirstSteps);
    CheckStages(game);
    CheckEquipment(game);
    CheckAllUnlocked();
}

void AchievementFlagStore::OnPlayerHit(int damage) {
    if (damage < BalanceConfig::get_BigHitThreshold()) return;
    Unlock(BigHit);
    CheckAllUnlocked();
}

void AchievementFlagStore::OnStoryScriptLoaded(int levelKey, int playMode) {
    constexpr AchievementId endings[][2] = {{WholeByLantern, SharedByLantern},
                                            {WholeByLowLight, SharedByLowLight},
                                            {WholeUnderNoMoon, SharedUnderNoMoon}};
    constexpr int firstEnding = 130;
    const int ending = levelKey - firstEnding;
    if (ending < 0 || ending > 1 || playMode < 0 || playMode > PlayMode::UnderNoMoon) return;
    Unlock(endings[playMode][ending]);
    CheckAllUnlocked();
}

}  // namespace game
