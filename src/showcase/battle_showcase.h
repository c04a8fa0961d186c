#pragma once

#include <memory>
#include <vector>

#include "battle/battle.h"
#include "core/countdown_timer.h"
#include "engine/object/behaviour.h"

namespace engine {
class Transform;
}

namespace game {

class BattleBoardView;

/// Fights one encounter after the other, with the party of a new game.
class BattleShowcase : public engine::Behaviour {
public:
    BattleShowcase();
    ~BattleShowcase() override;

    /// By their ids.
    std::vector<int> encounters;
    /// The place on the way that says how strong they are, by its id.
    int place = 201;
    int partyLevel = 3;
    /// What the party has: things in its bag, and upgrades.
    std::vector<int> items;
    std::vector<int> upgrades;
    // What the view of a battle needs.
    engine::Ref<engine::Transform> interface;
    engine::Ref<engine::Transform> map;
    engine::Ref<engine::Transform> surroundings;

    static void Describe(engine::Type<BattleShowcase>& type);

private:
    void Start();
    void Update();
    void StartNext();

    std::unique_ptr<Battle> battle_;
    /// The battle owns it.
    BattleBoardView* view_ = nullptr;
    size_t next_ = 0;
    /// From one fight to the next.
    CountdownTimer rest_;
};

}  // namespace game
