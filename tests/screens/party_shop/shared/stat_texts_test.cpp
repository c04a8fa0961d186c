#include "screens/party_shop/shared/stat_texts.h"

#include "data/data_tables.h"
#include "data/number_text.h"
#include "data/rows/battle.h"
#include "data/rows/items.h"
#include "game_world.h"
#include "progression/stats/stat_comparison.h"

namespace game {
namespace {

class StatTexts : public testing::Test {
protected:
    StatTexts() { Localization::SetCurrent(GameLanguage::English); }

    static std::string Gain(const std::string& text) { return NumberText::Format(text, 1.0f); }
    static std::string Loss(const std::string& text) { return NumberText::Format(text, -1.0f); }

    GameWorld world_;
};

TEST_F(StatTexts, RoundNumbersAndUseTheDecimalSeparatorOfTheLanguage) {
    EXPECT_EQ(IntValueText(12).GetText(), "12");
    EXPECT_EQ(IntValueText(12, -3.0f).GetText(), Loss("12"));
    EXPECT_EQ(FloatValueText(0.07f * 100.0f).GetText(), "7");
    EXPECT_EQ(FloatValueText(-0.001f).GetText(), "0");
    EXPECT_EQ(FloatValueText(1.256f, 0.01f).GetText(), Gain("1.26"));
    EXPECT_EQ(FloatValueText(12.56f).GetText(), "12.6");
    EXPECT_EQ(FloatValueText(139.75f).GetText(), "140");
    EXPECT_EQ(LearningValueText(1.5f).GetText(), "×1.5");
    Localization::SetCurrent(GameLanguage::Polish);
    EXPECT_EQ(LearningValueText(1.5f).GetText(), "×1,5");
}

TEST_F(StatTexts, DescribeArmourAndHandItemsWithoutUnfilledPlaceholdersInAllLanguages) {
    for (const GameLanguage language : Localization::languages) {
        Localization::SetCurrent(language);
        const auto isWhole = [](const LocalizedText& text) {
            const std::string shown = text.GetText();
            return !shown.empty() && shown.find_first_of("{}") == shown.npos;
        };
        for (auto& armour : DataTables::GetAllArmour()) {
            for (const int level : {1, 3}) {
                UnitStats stats;
                stats.InitStandalone(0, 0, armour.id, level);
                EXPECT_TRUE(isWhole(StatSheetText(stats)))
                    << armour.id << ' ' << static_cast<int>(language);
            }
        }
        for (auto& row : DataTables::GetAllItems()) {
            if (row.category != ItemCategory::HandItem) continue;
            const OwnedEntry item(row.id);
            EXPECT_TRUE(isWhole(SubKindText(item.GetSubKind())))
                << row.id << ' ' << static_cast<int>(language);
            for (int variant = 0; variant <= item.IsTwoHanded(); ++variant) {
                const auto& action = *item.GetAction(variant);
                EXPECT_TRUE(isWhole(EffectText({}, item, action, {})))
                    << row.id << ' ' << static_cast<int>(language);
            }
        }
    }
    EXPECT_EQ(SubKindText(100).GetText(), "");
}

TEST_F(StatTexts, ShowTheNextLevelOfArmourInsteadOfAZeroChange) {
    for (auto& armour : DataTables::GetAllArmour()) {
        for (int level = 1; level <= 5; ++level) {
            UnitStats stats;
            stats.InitStandalone(0, 0, armour.id, level);
            const std::string sheet = StatSheetText(stats).GetText() + '\n';
            for (const char* nothing : {"+0\n", "+0%", "+0,", "×1\n", "×1,"}) {
                EXPECT_EQ(sheet.find(nothing), sheet.npos) << armour.id << ' ' << sheet;
            }
        }
    }
    constexpr int leatherCoat = 200020;
    UnitStats plain;
    plain.InitStandalone(0, 0, leatherCoat, 1);
    const std::string sheet = StatSheetText(plain).GetText();
    EXPECT_TRUE(sheet.ends_with("Speed +0.33, from level 2")) << sheet;
}

TEST_F(StatTexts, HighlightAValueThatDiffersAtAnotherArmourLevel) {
    constexpr int prayerRobe = 200040;
    UnitStats plain, better;
    plain.InitStandalone(0, 0, prayerRobe, 1);
    better.InitStandalone(0, 0, prayerRobe, 3);
    const std::string sheet =
        StatSheetText(better, UnitStats::CompareStats(better, plain)).GetText();
    EXPECT_TRUE(sheet.ends_with("Recovery +" + Gain("2") + "% a minute")) << sheet;
    EXPECT_EQ(StatSheetText(plain, UnitStats::CompareStats(plain, plain)).GetText(),
              StatSheetText(plain).GetText());
    EXPECT_EQ(StatSheetText(UnitStats()).GetText(), "") << "there is no text without armour";
}

}  // namespace
}  // namespace game
