#pragma once

#include <memory>
#include <span>

#include "ui/numbered_row_list.h"

namespace game {

class PassiveEffect;
class UnitStats;

/// Lists the status effects of a character or an enemy: their icons, and the remaining seconds of
/// those with a duration, the oldest of these first. Effects without an icon aren't listed. If
/// there are more effects than rows, the last ones are left out.
class EffectIconList : public NumberedRowList {
public:
    using Effects = std::span<const std::shared_ptr<PassiveEffect>>;

    /// Call once a frame. `more` contains the effects of a character's armour, which `stats`
    /// doesn't list.
    void Refresh(const UnitStats& stats, Effects more = {});
};

}  // namespace game
