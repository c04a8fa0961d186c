#include "core/localization.h"

#include "engine/app/application.h"
#include "test_world.h"

namespace game {
namespace {

TEST(Localization, InitFromSystemSetsTheLanguageOfTheOperatingSystem) {
    engine::TestWorld world;
    struct Case {
        engine::SystemLanguage system;
        GameLanguage game;
    };
    for (auto [system, language] : {
             Case{engine::SystemLanguage::English, GameLanguage::English},
             Case{engine::SystemLanguage::Japanese, GameLanguage::Japanese},
             Case{engine::SystemLanguage::ChineseSimplified, GameLanguage::ChineseSimplified},
             Case{engine::SystemLanguage::French, GameLanguage::French},
             Case{engine::SystemLanguage::German, GameLanguage::German},
             Case{engine::SystemLanguage::Spanish, GameLanguage::Spanish},
             Case{engine::SystemLanguage::Polish, GameLanguage::Polish},
             Case{engine::SystemLanguage::Portuguese, GameLanguage::Portuguese},
         }) {
        engine::Application::host().language = system;
        Localization::InitFromSystem();
        EXPECT_EQ(Localization::Current(), language);
    }
}

}  // namespace
}  // namespace game
