#pragma once

#include "data/localized_text.h"

namespace game {

class UpgradeLevel;

/// How far the party has come with an upgrade, or would come.
LocalizedText UpgradeLevelText(const UpgradeLevel& upgrade, int level);
/// What an upgrade does at a level; at 0, what the first one would do. What a step would gain has
/// its color.
LocalizedText UpgradeEffectText(const UpgradeLevel& upgrade, int level);

}  // namespace game
