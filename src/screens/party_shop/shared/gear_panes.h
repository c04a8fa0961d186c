#pragma once

#include <array>
#include <string>

#include "engine/math/color.h"
#include "engine/object/ref.h"
#include "progression/stats/stat_comparison.h"
#include "progression/stats/stat_diff.h"

namespace engine {
class GameObject;
class Image;
}  // namespace engine

namespace game {

class TextLabel;
class Window;

// Each of these classes describes a piece of equipment: a weapon, armour, or the items in a
// character's hands. It uses the objects below the window's object at `path`. `diff` and
// `comparison` tell which values a change of equipment makes better or worse; these have the color
// of gain or loss.

/// The name, level and description of a weapon. Objects: `Caption`, `Name`, `About`.
class WeaponNamePane {
public:
    void Init(Window& window, const std::string& path);
    void Fill(const UnitStats& stats, const StatDiff& diff = {});

private:
    engine::Ref<TextLabel> caption_;
    engine::Ref<TextLabel> name_;
    engine::Ref<TextLabel> about_;
};

/// The name, level and effects of armour, and the kinds of hand items that its wearer can use.
/// Objects: `Caption`, `Name`, `Sheet`, `Holds`, `Sign01` to `Sign14`.
class BuildStatPane {
public:
    void Init(Window& window, const std::string& path);
    void Fill(const UnitStats& stats, const StatDiff& diff = {});

private:
    struct Sign {
        engine::Ref<engine::Image> image;
        engine::Color color;
    };

    engine::Ref<TextLabel> caption_;
    engine::Ref<TextLabel> name_;
    engine::Ref<TextLabel> sheet_;
    engine::Ref<TextLabel> holds_;
    std::array<Sign, 14> signs_;
};

/// The items in both hands, and their actions. `First` and `Second` are objects with the children
/// `Header`, `Range` and `Action`, and `Header` has `Caption`, `Name` and `Kind`. An item that
/// needs both hands has two actions, but only the first header is shown.
class SlotItemPane {
public:
    enum class Of {
        Hands,
        /// A single item in a shop.
        Item,
    };

    void Init(Window& window, const std::string& path, Of what);
    void Fill(const EntryPairRecord& pair, const StatComparison& comparison = {});

private:
    struct Hand {
        engine::Ref<engine::GameObject> root;
        engine::Ref<engine::GameObject> header;
        engine::Ref<TextLabel> caption;
        int captionId = 0;
        engine::Ref<TextLabel> name;
        engine::Ref<TextLabel> kind;
        engine::Ref<engine::Image> range;
        engine::Ref<TextLabel> action;
    };

    void Fill(const Hand& hand, const UnitStats& stats, const EntryPairRecord::Hand& held,
              int variant, const StatDelta& delta);

    Of what_ = Of::Hands;
    std::array<Hand, 2> hands_;
};

}  // namespace game
