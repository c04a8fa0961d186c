#include "progression/stats/passive_effect.h"

#include "config/balance_config.h"
#include "data/rows/battle.h"
#include "data/test_tables.h"
#include "diary.h"
#include "engine/base/format.h"
#include "progression/stats/unit_stats.h"

namespace game {
namespace {

enum Effect { Burning = 601010, Embers = 601011, Warded = 601050, Quick = 601070, Proud = 1 };

/// With 100 hit points. His diary tells what others see of him.
template <class Side>
class Fighter100 : public engine::Object, public Side {
public:
    int GetMaxHp() const override { return 100; }
    void TakeDamage(int amount, DamageKind) override {
        engine::WriteDiary(engine::Format("-{0}", amount));
    }
    void AddStatusVisual(const std::shared_ptr<PassiveEffect>& effect) override {
        engine::WriteDiary(engine::Format("+{0}", effect->Id()));
    }
    void RemoveStatusVisual(const PassiveEffect& effect) override {
        engine::WriteDiary(engine::Format("/{0}", effect.Id()));
    }
    const std::string& name() const override { return name_; }
    void SetName(std::string name) override { name_ = std::move(name); }

private:
    std::string name_;
};

class Member : public Fighter100<PartyFighter> {
public:
    float GetHpRatio() const override { return hpRatio; }
    std::array<const OwnedEntry*, 3> GetDefensiveItems() const override { return {}; }
    void ShowArmourEffects(std::span<const std::shared_ptr<PassiveEffect>>) override {}

    float hpRatio = 1.0f;
};

class Enemy : public Fighter100<EnemyFighter> {
public:
    Enemy() { definition.damageFactors = {0.5f, 0.0f}; }

    const EnemyRow& GetDefinition() const override { return definition; }
    int GetSpeedPercent() const override { return 100; }
    bool RefusesEffects() const override { return isDying; }
    int GetHpForEffects() const override { return 400; }
    bool ShakesOffEffects() const override { return isRaging; }

    EnemyRow definition;
    bool isDying = false;
    bool isRaging = false;
};

class PassiveEffects : public testing::Test {
protected:
    PassiveEffects() {
        world.Add<BalanceConfig>()->BattleRate = 1.4f;
        PassiveRow burning{.id = Burning, .category = 10, .damageKind = 11, .displayOrder = 10};
        burning.duration = 3;
        burning.tickInterval = 1;
        burning.tickFraction = 0.1f;
        tables.Add(burning);
        burning.id = Embers;
        burning.tickFraction = 0.02f;
        tables.Add(burning);
        tables.Add(PassiveRow{.id = Warded, .category = 20, .duration = 2, .isImmune = true});
        PassiveRow quick{.id = Quick, .category = 20};
        quick.factors[static_cast<int>(StatChannel::Speed)] = 1.2f;
        quick.factors[static_cast<int>(StatChannel::ActionRate)] = 1.3f;
        tables.Add(quick);
        PassiveRow proud{.id = Proud, .category = 70, .threshold = 0.5f};
        proud.factors = quick.factors;
        tables.Add(proud);
        tables.Load(world);
        memberStats.InitWithOwner(engine::Ref(&member), 0, 0, 0, 0);
        enemyStats.InitWithUnit(engine::Ref(&enemy), 1, 1.0f);
    }

    /// Half a second at a time.
    static std::string After(float seconds, UnitStats& stats) {
        for (; seconds > 0.0f; seconds -= 0.5f) stats.Tick(0.5f);
        return engine::TakeDiary();
    }

    engine::TestWorld world;
    TestTables tables;
    Member member;
    Enemy enemy;
    UnitStats memberStats;
    UnitStats enemyStats;
};

TEST_F(PassiveEffects, FireHurtsAtItsPaceAndGoesOut) {
    memberStats.ApplyPassiveEffect(Burning);
    EXPECT_EQ(After(2, memberStats), "+601010 -10 -10");
    EXPECT_TRUE(memberStats.IsBurning());
    EXPECT_EQ(After(5, memberStats), "-10 /601010");
    EXPECT_FALSE(memberStats.IsBurning());

    // An enemy suffers as its kind does, and a raging boss half as long.
    enemyStats.ApplyPassiveEffect(Burning);
    EXPECT_EQ(After(5, enemyStats), "+601010 -20 -20 -20 /601010");
    enemy.isRaging = true;
    enemyStats.ApplyPassiveEffect(Burning);
    EXPECT_EQ(After(5, enemyStats), "+601010 -20 -20 /601010");
}

TEST_F(PassiveEffects, OneOfAKindReplacesTheOther) {
    memberStats.ApplyPassiveEffect(Burning);
    memberStats.ApplyPassiveEffect(Embers);
    EXPECT_EQ(After(1, memberStats), "+601010 /601010 +601011 -2");
    EXPECT_EQ(memberStats.Passives().size(), 1u);
}

TEST_F(PassiveEffects, WhoGivesItMaySayHowLongItLasts) {
    memberStats.ApplyPassiveEffect(Burning, {}, [](auto& effect) { effect.LastFor(1.5f); });
    EXPECT_EQ(After(5, memberStats), "+601010 -10 -10 /601010");
}

TEST_F(PassiveEffects, NoHarmTakesHoldOfWhoIsWarded) {
    memberStats.ApplyPassiveEffect(Warded);
    EXPECT_FALSE(memberStats.ApplyPassiveEffect(Burning));
    EXPECT_TRUE(memberStats.ApplyPassiveEffect(Quick));
    After(2, memberStats);
    EXPECT_TRUE(memberStats.ApplyPassiveEffect(Burning));

    EXPECT_FALSE(memberStats.ApplyPassiveEffect(123));
    enemy.isDying = true;
    EXPECT_FALSE(enemyStats.ApplyPassiveEffect(Quick));
}

TEST_F(PassiveEffects, ACureEndsHarmAlone) {
    memberStats.ApplyPassiveEffect(Burning);
    memberStats.ApplyPassiveEffect(Quick);
    engine::TakeDiary();
    memberStats.RefreshCategoryEffects(false);
    EXPECT_EQ(After(2, memberStats), "/601010");

    // What has no end comes back at once, unless it is passed over.
    memberStats.NotifyPassives(true);
    EXPECT_EQ(After(1, memberStats), "");
    memberStats.NotifyPassives(false);
    EXPECT_EQ(After(1, memberStats), "/601070 +601070");
}

TEST_F(PassiveEffects, AddUpWhileTheirConditionHolds) {
    memberStats.ApplyPassiveEffect(Quick);
    memberStats.ApplyPassiveEffect(Proud);
    EXPECT_FLOAT_EQ(memberStats.GetSpeed(), 140.0f);
    EXPECT_FLOAT_EQ(memberStats.GetRate(StatChannel::ActionRate), 1.4f);
    engine::TakeDiary();
    member.hpRatio = 0.4f;
    EXPECT_EQ(After(1, memberStats), "/1");
    EXPECT_FLOAT_EQ(memberStats.GetSpeed(), 120.0f);
    member.hpRatio = 0.5f;
    EXPECT_EQ(After(1, memberStats), "+1");
}

}  // namespace
}  // namespace game
