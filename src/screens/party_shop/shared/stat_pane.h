#pragma once

#include <array>
#include <string>

#include "engine/object/ref.h"
#include "progression/stats/stat_diff.h"

namespace game {

class TextLabel;
class UnitStats;
class Window;

/// The seven kinds of points that somebody has. What is higher or lower than before has an arrow.
class StatPane {
public:
    /// A member of the party with all that he has, or what a weapon alone makes of somebody.
    enum class Of { Member, Weapon };

    /// Of the window's objects `HitPoints`, `Strength` and so on below the path, which have a
    /// `Label` and a `Value` each.
    void Init(Window& window, const std::string& path, Of whom);
    void Fill(const UnitStats& stats, const StatDiff& diff = {});

private:
    Of whom_ = Of::Member;
    std::array<engine::Ref<TextLabel>, 7> values_;
};

}  // namespace game
