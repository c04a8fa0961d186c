#include "data/game_constants.h"

#include <algorithm>

#include "config/visual_config.h"
#include "engine/content/layer_mask.h"

namespace game {

int GameConstants::UiLayer() { return engine::LayerMask::NameToLayer("UI"); }

int GameConstants::IndexOfListedId(int index) {
    auto found = std::find(ListedIds.begin(), ListedIds.end(), index);
    return found == ListedIds.end() ? -1 : static_cast<int>(found - ListedIds.begin());
}

std::string GameConstants::GetKeyForId(int pattern) {
    switch (pattern) {
        case 1012:
        case 1201: return "range_two";
        case 1013: return "range_three";
        case 1014: return "range_four";
        case 1015: return "range_five";
        case 1031: return "range_row";
        case 1200: return "range_burst";
        case 2011: return "range_self";
        case 3012: return "range_behind";
        case 4001: return "range_around";
        case 4011: return "range_sides";
        default: return "range_other";
    }
}

std::string GameConstants::GetKeyName(int pattern) {
    switch (pattern) {
        case 1017: return "ahead";
        case 1031: return "row";
        case 3013: return "behind";
        case 4007: return "everywhere";
        default: return std::to_string(pattern);
    }
}

std::string GameConstants::GetKeyPrefix(int pattern) {
    return std::to_string(pattern).substr(0, 2);
}

const engine::Color& GameConstants::GetKindColor(DamageKind kind) {
    if (kind == DamageKind::Burning) return VisualConfig::get_BurningNumberColor();
    if (kind == DamageKind::Poison) return VisualConfig::get_PoisonNumberColor();
    return IsKindGroup(kind) ? VisualConfig::get_HealingNumberColor()
                             : VisualConfig::get_HitNumberColor();
}

std::string GameConstants::GetMapKindLabel(int kind) {
    switch (kind) {
        case StageNumber::OldRoad: return "road";
        case StageNumber::DrownedWood: return "wood";
        case StageNumber::LastFire: return "fire";
        default: return "first steps";
    }
}

std::string GameConstants::GetNumberKindLabel(DamageKind kind) {
    switch (kind) {
        case DamageKind::Hit: return "hit";
        case DamageKind::Burning: return "burning";
        case DamageKind::Poison: return "poison";
        case DamageKind::Healing: return "healing";
        default: return "other";
    }
}

int GameConstants::ClampPlayMode(int number) {
    return std::clamp<int>(number, PlayMode::ByLantern, PlayMode::UnderNoMoon);
}

int GameConstants::GetUnlockId(int number, int playMode) {
    if (number < 0 || number > 3 || playMode < 0 || playMode > 2) return 0;
    return 910000 + 1000 * playMode + 100 * number;
}

bool GameConstants::IsGear(ItemCategory category) {
    using enum ItemCategory;
    return category == HandItem || category == Weapon || category == Armour;
}

bool GameConstants::IsBasicWeaponCode(int subKind) {
    return subKind == ItemSubKind::Strength || subKind == ItemSubKind::Magic ||
           subKind == ItemSubKind::Help || subKind == ItemSubKind::Healing;
}

bool GameConstants::IsDefaultGearCode(int subKind) {
    return subKind == ItemSubKind::GreatStrength || subKind == ItemSubKind::GreatMagic ||
           subKind == ItemSubKind::GreatHelp || subKind == ItemSubKind::GreatHealing;
}

}  // namespace game
