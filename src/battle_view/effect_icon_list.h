#pragma once

#include <memory>
#include <span>

#include "ui/numbered_row_list.h"

namespace game {

class PassiveEffect;
class UnitStats;

/// The states of a fighter, each with its icon and the seconds that it will last. The one that
/// began first comes first; what finds no row isn't shown.
class EffectIconList : public NumberedRowList {
public:
    using Effects = std::span<const std::shared_ptr<PassiveEffect>>;

    /// Once a frame. `more` is what armour does for him.
    void Refresh(const UnitStats& stats, Effects more = {});
};

}  // namespace game
