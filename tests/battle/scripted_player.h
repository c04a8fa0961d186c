#pragma once

#include <functional>
#include <map>
#include <set>
#include <span>
#include <string_view>

#include "battle/battle.h"
#include "engine/input/devices.h"
#include "engine/math/random.h"

namespace game {

class ActionEffect;
class BattleAction;
class PlayerCharacter;
class UnitBase;

/// How well somebody plays.
struct Skill {
    /// Seconds from one command to the next, and until he has noticed a marked cell.
    float beat;
    float sight;
    /// How often he leaves it then.
    float dodge;
    /// Strikes who winds up, since that hurts more.
    bool knowsWindUps;
    /// For friends in the line of a blow: 1 is full.
    float care;
    /// How far off his judgement can be.
    float noise;
    /// The cell of each member of the party, which he never leaves. Without any, they go wherever
    /// they are of use.
    std::span<const engine::Vector2Int> posts = {};
    /// On the map, until all are well or the light grows low.
    bool waits = false;
};
inline constexpr Skill carelessSkill{2.0f, 1.1f, 0.1f, false, 0.3f, 0.7f};
inline constexpr Skill fairSkill{1.3f, 0.8f, 0.55f, false, 1.0f, 0.4f};
inline constexpr Skill goodSkill{0.8f, 0.5f, 0.92f, true, 1.0f, 0.1f};

// Standers do whatever is ready, and let every blow fall: three in front with the Seer behind them,
// and a wedge with her in its middle.

inline constexpr std::array<engine::Vector2Int, 4> rowPosts{{{-1, 0}, {0, -1}, {0, 0}, {1, 0}}};
inline constexpr std::array<engine::Vector2Int, 4> wedgePosts{{{-1, -1}, {0, -1}, {0, 0}, {1, -1}}};
inline constexpr Skill rowSkill{0.5f, 0.0f, 0.0f, false, 1.0f, 0.4f, rowPosts};
inline constexpr Skill wedgeSkill{0.5f, 0.0f, 0.0f, false, 1.0f, 0.4f, wedgePosts};

/// All of them, for those who measure.
struct NamedSkill {
    std::string_view name;
    const Skill& skill;
};
inline constexpr std::array players{NamedSkill{"careless", carelessSkill},
                                    NamedSkill{"fair", fairSkill}, NamedSkill{"good", goodSkill},
                                    NamedSkill{"row", rowSkill}, NamedSkill{"wedge", wedgeSkill}};

/// Plays a battle as somebody does who sees the board: he looks, makes up his mind, and presses
/// keys or buttons. Nothing else of him reaches the game.
class ScriptedPlayer {
public:
    enum class Device { Keyboard, Gamepad };

    ScriptedPlayer(Battle& battle, const Skill& skill, uint64_t seed,
                   Device device = Device::Keyboard);
    virtual ~ScriptedPlayer() = default;

    /// Before each frame.
    void Play();

protected:
    using Cell = engine::Vector2Int;

    // What his hands do.

    virtual void Select(const PlayerCharacter& member);
    virtual void PressWay(const PlayerCharacter& member, Cell way);
    virtual void PressAction(const PlayerCharacter& member, int button);
    /// Holds something down until the next frame.
    template <class Button>
    void Tap(Button button);

private:
    struct Command {
        /// 0 for none.
        int member = 0;
        /// Where he walks; zero for an action.
        Cell way{};
        int button = 0;
        /// In place of all that.
        bool isForBattleItem = false;

        explicit operator bool() const { return member || isForBattleItem; }
    };

    float Chance() { return static_cast<float>(random_.NextDouble()); }
    float Between(float min, float max) { return min + Chance() * (max - min); }
    /// His judgement of something that is worth so much.
    float Judge(float value) { return value * Between(1.0f - skill_.noise, 1.0f); }

    // What he thinks.

    void Look();
    Command Decide();
    /// Before he may act, he learns whom he can choose, and how they step.
    Command FindLesson();
    Command FindStroke();
    Command FindWard();
    Command FindDodge();
    Command FindAction();
    Command FindWalk();
    Command FindWayToPost();
    /// Where everybody has to be now; none when that is up to them.
    std::span<const Cell> GetPosts() const;
    /// What an action is worth from this cell, for each second that it takes.
    float GetValue(const PlayerCharacter& member, Cell cell, int button) const;
    float GetBestValue(const PlayerCharacter& member, Cell cell) const;
    float EstimateDamage(const BattleAction& action, const TargetRef& target) const;
    /// What somebody winds up costs who stands on this cell, if anybody does.
    float EstimateBlow(const UnitBase& unit, Cell cell) const;
    /// What states and raising are worth, in the hit points that they win or save.
    float EstimateEffects(std::span<const ActionEffect> effects, const TargetRef& target) const;
    bool IsSafe(Cell cell) const;

    /// True when it is done.
    bool Press(const Command& command);
    void Tilt(float x, float y);

    Battle& battle_;
    const Skill& skill_;
    const Device device_;
    engine::RandomGenerator random_;

    float time_ = 0.0f;
    float nextCommand_ = 0.8f;
    /// When he notices that somebody winds up, by action; never for those that he overlooks.
    std::map<engine::Guid, float> notices_;
    struct Threat {
        /// Until the first blow falls.
        float seconds = 0.0f;
        /// All of them together.
        float damage = 0.0f;
    };
    std::map<std::pair<int, int>, Threat> threats_;
    /// Where friends strike.
    std::set<std::pair<int, int>> lines_;
    /// What a formation gives lasts a while after it.
    bool hasFormed_ = false;

    Command command_;
    int framesLeft_ = 0;
    std::function<void()> release_;
};

template <class Button>
void ScriptedPlayer::Tap(Button button) {
    engine::Devices::Press(button);
    release_ = [button] { engine::Devices::Release(button); };
}

}  // namespace game
