#include "services/store/achievements.h"

#include <array>

#include "config/balance_config.h"
#include "engine/base/format.h"

namespace game {

namespace {

struct Row {
    AchievementId id;
    std::string_view apiName;
    std::string_view description;
};

// clang-format off
constexpr auto rows = std::to_array<Row>({
    {AchievementId::FirstSteps, "FIRST_STEPS", "Come to the hut"},
    {AchievementId::OldRoad, "OLD_ROAD", "Light the fire of the old road"},
    {AchievementId::CameHome, "CAME_HOME", "Bring home what you found"},
    {AchievementId::Improved, "IMPROVED", "Improve a piece of equipment"},
    {AchievementId::DrownedWood, "DROWNED_WOOD", "Light the fire of the drowned wood"},
    {AchievementId::Perfected, "PERFECTED", "Make a piece of equipment as good as can be"},
    {AchievementId::FullRack, "FULL_RACK", "Own {0} kinds of equipment"},
    {AchievementId::LastFire, "LAST_FIRE", "Light the last fire"},
    {AchievementId::BigHit, "BIG_HIT", "Take {0} hit points with one hit"},
    {AchievementId::WholeByLantern, "WHOLE_BY_LANTERN", "Keep your light whole, by lantern light"},
    {AchievementId::SharedByLantern, "SHARED_BY_LANTERN", "Leave a spark, by lantern light"},
    {AchievementId::WholeByLowLight, "WHOLE_BY_LOW_LIGHT", "Keep your light whole, by low light"},
    {AchievementId::SharedByLowLight, "SHARED_BY_LOW_LIGHT", "Leave a spark, by low light"},
    {AchievementId::WholeUnderNoMoon, "WHOLE_UNDER_NO_MOON", "Keep your light whole, under no moon"},
    {AchievementId::SharedUnderNoMoon, "SHARED_UNDER_NO_MOON", "Leave a spark, under no moon"},
    {AchievementId::Everything, "EVERYTHING", "Achieve all else"},
});
// clang-format on

constexpr bool StandInOrder() {
    for (size_t i = 0; i < rows.size(); ++i) {
        if (rows[i].id != static_cast<AchievementId>(i + 1)) return false;
    }
    return rows.size() == Achievements::count;
}
static_assert(StandInOrder());

const Row* Find(AchievementId id) {
    const int number = static_cast<int>(id);
    return 1 <= number && number <= Achievements::count ? &rows[number - 1] : nullptr;
}

int GetThreshold(AchievementId id) {
    return id == AchievementId::BigHit ? BalanceConfig::get_BigHitThreshold()
                                       : BalanceConfig::get_GearCountThreshold();
}

}  // namespace

std::string_view Achievements::GetApiName(AchievementId id) {
    auto* row = Find(id);
    return row ? row->apiName : "";
}

std::string Achievements::GetDescription(AchievementId id) {
    auto* row = Find(id);
    return row ? engine::Format(row->description, GetThreshold(id)) : "";
}

}  // namespace game
