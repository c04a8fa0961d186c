#pragma once

#include "data/localized_text.h"

namespace game {

class UpgradeLevel;

/// How far the party has come with an upgrade, or would come.
LocalizedText UpgradeLevelText(const UpgradeLevel& upgrade, int level);
/// What an upgrade does at a level, and how much the party has today of what it raises. What it
/// would gain or lose has its color.
LocalizedText UpgradeEffectText(const UpgradeLevel& upgrade, int level);

}  // namespace game
