#include "screens/party_shop/shared/wallet_display.h"

#include "core/localization.h"
#include "data/number_text.h"
#include "engine/text/rich_text.h"
#include "game_world.h"
#include "progression/state/game_state.h"

namespace game {
namespace {

TEST(WalletDisplay, PreviewsTheGoldAfterATrade) {
    GameWorld world;
    Localization::SetCurrent(GameLanguage::English);
    GameState::get_Wallet().Money = 42;
    const auto object = world.AddToCanvas("hut/wallet", "Wallet");
    WalletDisplay wallet;
    ASSERT_TRUE(wallet.Init(world.canvas->transform()));
    const auto read = [&](const char* path) {
        return object->Find(path)->GetComponent<engine::RichText>()->text();
    };
    const auto shown = [&] { return read("Window/Gold"); };
    const std::string plain = "<alpha=#50>000</alpha>42";
    EXPECT_EQ(shown(), plain);
    wallet.ShowMoneyPreview(41);
    EXPECT_EQ(shown(), NumberText::Format("<alpha=#50>000</alpha>41", -1.0f));
    EXPECT_EQ(read("Window/GoldCaption"), "42 →") << "the caption shows the current gold";
    wallet.Refresh();
    EXPECT_EQ(shown(), plain);
}

}  // namespace
}  // namespace game
