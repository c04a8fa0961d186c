#pragma once

#include "battle/scripted_player.h"
#include "engine/base/temporary_folder.h"
#include "random_hand.h"
#include "stage/in_game_controller.h"
#include "test_world.h"

namespace game {

// Stages by lantern.

inline constexpr int firstSteps = 910000, road = 910100, wood = 910200, hill = 910300;

/// Fights like the fair one.
inline constexpr Skill waitingSkill = [] {
    Skill skill = fairSkill;
    skill.waits = true;
    return skill;
}();

/// A stage as somebody plays it from its first place to its end. He goes round what is too much for
/// him, rests where he can, buys what he can pay, takes along what has room in the bag, and pours
/// oil when the light grows low.
class Journey {
public:
    /// A stage then takes as long as with a person, about twelve minutes.
    static constexpr int personsSecondsAtMap = 20;

    struct Terms {
        /// A newcomer is taught in the first steps.
        int stageId = road;
        /// By which the party has improved its first things, and once these are as good as can be,
        /// itself: two levels of its upgrades are worth as much as one of all things.
        int levels = 0;
        /// What else is pressed meanwhile, at random.
        float slipsPerSecond = 0.0f;
        int framesPerSecond = 60;
        /// What a person takes to read the map. The party recovers, and the light burns down.
        int secondsAtMap = 0;
        /// What else the party does at home.
        std::function<void()> prepare = [] {};
    };
    /// With the party of a new game.
    Journey(const Terms& terms, const Skill& skill, uint64_t seed);
    virtual ~Journey() = default;

    struct Loot {
        int gold = 0;
        int embers = 0;
        /// Pieces of material, in the gold that they sell for.
        int pieces = 0;

        void Add(const Loot& other);
    };
    struct Record {
        InGameController::End end{};
        int battles = 0;
        /// Those against enemies whom the party had met before, in the same places.
        int battlesAgain = 0;
        /// In game time.
        float seconds = 0.0f;
        /// How far the party came, in places.
        int places = 0;
        /// Of all seconds, those in which the light was too low to recover.
        float darkSeconds = 0.0f;
        /// What had no room in the bag.
        Loot leftBehind;
    };
    /// It ends after an hour at the latest.
    Record Play();
    /// What the party brings home.
    struct Haul : Loot {
        /// Until then.
        float seconds = 0.0f;
    };
    /// From each campfire that it came to, had it turned back there, and after `GoOn` from where
    /// its way ended.
    const std::vector<Haul>& Hauls() const { return hauls_; }
    /// Reads how it ended, until the next scene is there. False when none comes.
    bool GoOn();
    /// Nothing is pressed but by mistake.
    void Linger(float seconds);
    /// To one more stage, from wherever the party is.
    void SetOut(int stageId);

protected:
    /// The game has been started, and nothing more.
    Journey(const Skill& skill, uint64_t seed, int secondsAtMap, float slipsPerSecond = 0.0f,
            int framesPerSecond = 60);

    void Tap(engine::Key key);
    /// Below `count`.
    int Draw(int count) { return random_.Next(count); }

private:
    bool IsOver() const;
    void RunFrame(engine::TestWorld::Pace pace);
    void WaitAtMap();
    void ChooseWay();
    /// And has a flask to pour.
    bool LacksLight() const;
    void TakeLoot();
    static Loot Appraise(const InventoryStorage& bag);
    Haul CountHaul() const;

    engine::TemporaryFolder folder_;
    engine::TestWorld world_;
    engine::RandomHand hand_;
    const engine::TestWorld::Pace pace_;
    const int secondsAtMap_;
    const Skill& skill_;
    engine::RandomGenerator random_;
    Record record_;
    std::vector<Haul> hauls_;
};

}  // namespace game
