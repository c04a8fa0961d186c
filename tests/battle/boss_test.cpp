#include "battle/content_battle.h"
#include "battle/enemies/boss_brain.h"
#include "battle/enemies/unit_base.h"
#include "battle/enemies/unit_figure.h"
#include "battle/enemies/unit_manager.h"
#include "battle/scripted_player.h"
#include "config/balance_config.h"
#include "data/rows/battle.h"
#include "engine/base/format.h"
#include "engine/math/random.h"

namespace game {
namespace {

/// Notes the phases of a boss, with "+" for each helper that comes in the middle of the battle.
class PhasePicture : public BattlePicture {
public:
    explicit PhasePicture(std::string& phases) : phases_(phases) {}

    std::unique_ptr<UnitFigure> CreateFigure(UnitBase&) override {
        return std::make_unique<Figure>(phases_);
    }
    void ShowPhase(UnitBase&, int phase) override { phases_ += engine::ToText(phase); }

private:
    class Figure : public UnitFigure {
    public:
        explicit Figure(std::string& phases) : phases_(phases) {}
        void StartAppear() override {
            phases_ += '+';
            UnitFigure::StartAppear();
        }

    private:
        std::string& phases_;
    };

    std::string& phases_;
};

class BossFight : public testing::TestWithParam<int> {};
INSTANTIATE_TEST_SUITE_P(Bosses, BossFight, testing::Values(10501, 20501, 30501));

TEST_P(BossFight, IsWonThroughFourPhasesWithHelpers) {
    ContentBattle world;
    std::string phases;
    world.battle.SetPicture(std::make_unique<PhasePicture>(phases));
    engine::Random::InitState(1);
    world.Begin(GetParam(), {.partyLevel = 5});
    ScriptedPlayer player(world.battle, goodSkill, 1);
    EXPECT_EQ(world.Fight(&player), Battle::Result::Won);
    // Whoever hits hard enough ends a phase before anybody comes, but not the last one.
    EXPECT_TRUE(phases.ends_with("3++")) << phases;
    std::erase(phases, '+');
    EXPECT_EQ(phases, "123");
}

TEST_P(BossFight, IsLostByWhoIgnoresHim) {
    ContentBattle world;
    engine::Random::InitState(1);
    world.Begin(GetParam());
    EXPECT_EQ(world.Fight(nullptr), Battle::Result::Lost);
    for (auto& unit : UnitManager::Instance()->GetAllUnits()) EXPECT_FALSE(unit->IsActing());
}

TEST_P(BossFight, TellsWhatHeMayDoInAllPhases) {
    ContentBattle world;
    world.Begin(GetParam());
    const auto units = UnitManager::Instance()->GetAllUnits();
    const auto boss = *std::ranges::find_if(units, [](auto& unit) { return unit->IsBoss(); });
    const auto all = boss->Brain().CollectActionIds();
    for (auto& phase : BossBrain::GetPhases(boss->GetDefinition().id)) {
        for (int routine : {phase.OpeningRoutine, phase.CallingRoutine, phase.EscortedRoutine,
                            phase.LoneRoutine}) {
            if (!routine) continue;
            for (int id : AttackRoutine::Create(boss, routine)->CollectActionIds()) {
                EXPECT_EQ(std::ranges::count(all, id), 1) << id;
            }
        }
    }
}

}  // namespace
}  // namespace game
