#include "audio/sfx_request_queue.h"
#include "battle/actions/battle_action.h"
#include "battle_view/screen/slot_view.h"
#include "battle_view/shown_battle.h"
#include "config/visual_config.h"
#include "data/localization.h"
#include "engine/canvas/image.h"
#include "engine/text/rich_text.h"

namespace game {
namespace {

using engine::Transform;

/// A fight in which nobody does anything by himself.
class PartyScreen : public testing::Test {
protected:
    PartyScreen() {
        Localization::SetCurrent(GameLanguage::English);
        world.Begin(10301);
        for (auto& unit : UnitManager::Instance()->GetAllUnits()) unit->CooldownTimer.Start(1e6f);
        world.Step();
    }

    static std::string TextAt(const Transform& parent, const char* path) {
        return parent.Find(path)->GetComponent<engine::RichText>()->text();
    }
    static bool IsShown(const Transform& parent, const char* path) {
        return parent.Find(path)->gameObject()->activeInHierarchy();
    }
    const Transform& Slot(int id) { return *world.view->GetSlot(id - 1).Root()->transform(); }
    engine::Color LifeOf(int id) {
        return Slot(id).Find("Health/Fill")->GetComponent<engine::Image>()->color();
    }
    std::vector<std::string> Log() {
        const auto text = TextAt(*world.interface, "Frame/Log");
        std::vector<std::string> lines;
        for (size_t start = 0; start < text.size();) {
            const size_t from = text.find('>', start) + 1;
            const size_t to = text.find("</alpha>", from);
            lines.push_back(text.substr(from, to - from));
            start = to + 9;
        }
        return lines;
    }

    ShownBattle world;
};

TEST_F(PartyScreen, SlotsSayHowSomebodyIs) {
    auto& warden = world.Member(3);
    const auto full = LifeOf(3);
    warden.SetHpFraction(0.5f);
    world.Step();
    EXPECT_EQ(TextAt(Slot(3), "HitPoints").substr(0, 7), "<b>101<");
    EXPECT_EQ(LifeOf(3), VisualConfig::get_SlotLowHpColor());

    warden.SetHpFraction(0.24f);
    world.Step();
    const auto before = LifeOf(3);
    world.Play(0.3f);
    EXPECT_NE(LifeOf(3), before) << "it pulses";
    EXPECT_FALSE(IsShown(Slot(3), "Face/Ring/Down"));

    warden.TakeDamage(1000, DamageKind::Hit);
    world.Play(0.1f);
    EXPECT_TRUE(IsShown(Slot(3), "Face/Ring/Down"));
    EXPECT_EQ(Slot(3).Find("Numbers")->childCount(), 1) << "what the blow took";

    warden.ReviveAt(1.0f);
    world.Play(1.0f);
    EXPECT_FALSE(IsShown(Slot(3), "Face/Ring/Down"));
    EXPECT_EQ(Slot(3).Find("Numbers")->childCount(), 0);
    EXPECT_EQ(LifeOf(3), full);
}

TEST_F(PartyScreen, ExperienceIsCountedUpAndANewLevelIsHeard) {
    auto& seer = world.Member(2);
    EXPECT_EQ(TextAt(Slot(2), "Learned"), "0/30");
    seer.AddExperience(40);
    world.Play(0.5f);
    EXPECT_EQ(TextAt(Slot(2), "Learned"), "25/30") << "50 in a second";
    EXPECT_EQ(TextAt(Slot(2), "Face/Level/Text"), "1");
    int heard = 0;
    for (int i = 0; i < 30; ++i) {
        world.Step();
        heard += SfxRequestQueue::get_LevelUpRequest();
        SfxRequestQueue::Tick();
    }
    EXPECT_EQ(heard, 1);
    EXPECT_EQ(TextAt(Slot(2), "Face/Level/Text"), "2");
    EXPECT_EQ(TextAt(Slot(2), "Learned"), "10/30");
}

TEST_F(PartyScreen, TheLogTellsWhoDidWhatInFigures) {
    EXPECT_EQ(Log(), std::vector<std::string>{"The fight begins."});
    world.Member(1).SetName("Anna");
    world.Member(1).UseAction(0);
    world.Play(0.7f);
    EXPECT_EQ(Log().back(), "Anna, strength: 57 (100, −43%)");
    // She stands behind him.
    world.Member(2).UseAction(0);
    world.Play(1.0f);
    EXPECT_EQ(Log().back().substr(0, 24), "A friend hits Anna, magi");
    EXPECT_TRUE(IsShown(world.PieceOf(2), "Plate/Word"));

    world.Member(1).SetName("<b>");
    for (int i = 0; i < 40; ++i) world.view->LogHealth(world.Member(1));
    EXPECT_EQ(Log().size(), 30u);
    EXPECT_EQ(Log().back().substr(0, 6), "‹b> ") << "names are no markup";
}

TEST_F(PartyScreen, WindUpsDoNotDimWhatHappened) {
    world.Member(1).SetName("Anna");
    world.Member(1).UseAction(0);
    world.Play(0.7f);
    auto& enemy = *UnitManager::Instance()->GetAllUnits().front();
    enemy.CooldownTimer.Start(0.0f);
    constexpr int strike = 400050;
    ASSERT_TRUE(enemy.UseAction(strike));
    const auto text = TextAt(*world.interface, "Frame/Log");
    EXPECT_NE(text.find("<alpha=#ff>Anna, strength"), std::string::npos) << text;
    EXPECT_NE(text.find("<alpha=#68><size=75%>An enemy winds up"), std::string::npos) << text;
    EXPECT_LT(text.find("Anna"), text.find("An enemy"));
}

TEST_F(PartyScreen, TheFrameTurnsRedWhenSomebodyIsHitOrMostAreHurt) {
    const auto light = world.interface->Find("Frame/Light/Value")->GetComponent<engine::RichText>();
    const auto calm = light->color();
    world.Member(1).TakeDamage(1, DamageKind::Hit);
    world.Step();
    EXPECT_EQ(light->color(), VisualConfig::get_WorldLabelColor());
    world.Play(VisualConfig::get_FlashDuration());
    EXPECT_EQ(light->color(), calm);

    for (int id : {1, 2}) world.Member(id).SetHpFraction(0.45f);
    world.Play(0.5f);
    EXPECT_EQ(light->color(), calm);
    world.Member(3).SetHpFraction(0.45f);
    world.Play(0.5f);
    EXPECT_NE(light->color(), calm);
}

}  // namespace
}  // namespace game
