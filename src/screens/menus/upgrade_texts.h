#pragma once

#include "data/localized_text.h"

namespace game {

class UpgradeLevel;

/// What an upgrade does at a level. What the party would gain or lose by that has its color.
LocalizedText UpgradeEffectText(const UpgradeLevel& upgrade, int level);

}  // namespace game
