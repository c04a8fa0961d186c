#include "battle/actions/battle_action.h"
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

/// Records each new phase of a boss as a digit, and each arriving reinforcement as "+".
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

engine::Ref<UnitBase> FindBoss() {
    const auto units = UnitManager::Instance()->GetAllUnits();
    return *std::ranges::find_if(units, [](auto& unit) { return unit->IsBoss(); });
}

class BossFight : public testing::TestWithParam<int> {};
INSTANTIATE_TEST_SUITE_P(Bosses, BossFight, testing::Values(10501, 20501, 30501));

TEST_P(BossFight, IsWonAfterFourPhasesAndBringsReinforcementsInTheLast) {
    ContentBattle world;
    std::string phases;
    world.battle.SetPicture(std::make_unique<PhasePicture>(phases));
    engine::Random::InitState(1);
    world.Begin(GetParam(), {.partyLevel = 5});
    ScriptedPlayer player(world.battle, goodSkill, 1);
    EXPECT_EQ(world.Fight(&player), Battle::Result::Won);
    // The party may end a phase before reinforcements arrive, so only check those of the last
    // phase.
    EXPECT_TRUE(phases.ends_with("3++")) << phases;
    std::erase(phases, '+');
    EXPECT_EQ(phases, "123");
}

TEST_P(BossFight, PhaseCanEndWhileTheBossCallsReinforcements) {
    ContentBattle world;
    std::string phases;
    world.battle.SetPicture(std::make_unique<PhasePicture>(phases));
    engine::Random::InitState(1);
    world.Begin(GetParam(), {.partyLevel = 12});
    const auto boss = FindBoss();
    const auto endPhase = [&] {
        boss->TakeDamage(boss->GetMaxHp() / 5 + 1, DamageKind::Hit);
        world.Step(nullptr);
    };
    const auto isCalling = [&] { return boss->IsActing() && boss->CurrentAction->IsSummon(); };
    endPhase();
    for (int frame = 0; frame < 1800 && !isCalling(); ++frame) world.Step(nullptr);
    ASSERT_TRUE(isCalling());
    endPhase();
    world.Fight(nullptr, UnitFigure::phaseTime + 0.1f);
    EXPECT_EQ(phases, "12") << "no reinforcements must arrive";
    endPhase();
    EXPECT_EQ(boss->GetGauge().value, 0);
    world.Fight(nullptr, UnitFigure::phaseTime + 0.1f);
    EXPECT_EQ(phases, "123");
    EXPECT_EQ(boss->GetGauge().value, boss->GetGauge().max) << "the last phase has its own gauge";
}

TEST_P(BossFight, IsLostIfThePlayerDoesNothing) {
    ContentBattle world;
    engine::Random::InitState(1);
    world.Begin(GetParam());
    EXPECT_EQ(world.Fight(nullptr), Battle::Result::Lost);
    for (auto& unit : UnitManager::Instance()->GetAllUnits()) EXPECT_FALSE(unit->IsActing());
}

TEST_P(BossFight, ListsTheActionsOfAllPhasesOfTheBoss) {
    ContentBattle world;
    world.Begin(GetParam());
    const auto boss = FindBoss();
    const auto all = boss->Brain().CollectActionIds();
    for (auto& phase : BossBrain::GetPhases(boss->GetDefinition().id)) {
        EXPECT_EQ(phase.OpeningRoutine, boss->GetDefinition().id)
            << "the routine belongs to another boss";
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
