#include "engine/store/offline_store_service.h"

#include <gtest/gtest.h>

#include "engine/base/file.h"
#include "engine/base/temporary_folder.h"

namespace engine {
namespace {

TEST(OfflineStoreService, PlayerAndAchievementsOutliveTheGame) {
    TemporaryFolder folder;
    Application::host().dataPath = folder.path;
    OfflineStoreService before;
    ASSERT_TRUE(before.Initialize());
    EXPECT_TRUE(before.isReady());
    EXPECT_NE(before.userId(), 0u);
    EXPECT_TRUE(before.SetAchievement("first_win"));
    EXPECT_TRUE(before.SetAchievement("richest"));
    EXPECT_TRUE(before.ClearAchievement("richest"));
    EXPECT_TRUE(before.StoreStats());

    OfflineStoreService after;
    ASSERT_TRUE(after.Initialize());

    EXPECT_EQ(after.userId(), before.userId());
    EXPECT_EQ(after.GetAchievement("first_win"), true);
    EXPECT_EQ(after.GetAchievement("richest"), false);
}

TEST(OfflineStoreService, StartsAnewBesideADamagedFile) {
    TemporaryFolder folder;
    Application::host().dataPath = folder.path;
    ASSERT_TRUE(File::Write(folder / "player.json", "{\"userId\": "));
    OfflineStoreService store;
    std::string warned;
    store.warning.AddListener([&](auto& text) { warned = text; });

    EXPECT_TRUE(store.Initialize());

    EXPECT_NE(store.userId(), 0u);
    EXPECT_NE(warned.find("line 1"), std::string::npos) << warned;
    EXPECT_EQ(File::Read(folder / "player.json.1"), "{\"userId\": ");
}

TEST(OfflineStoreService, MayBeLateOrRefuse) {
    OfflineStoreService store;
    store.refuses = true;
    EXPECT_FALSE(store.Initialize());
    EXPECT_FALSE(store.isReady());

    store.refuses = false;
    store.delay = 2;
    EXPECT_TRUE(store.Initialize());
    store.RunCallbacks();
    EXPECT_FALSE(store.isReady());
    EXPECT_EQ(store.GetAchievement("first_win"), std::nullopt);
    EXPECT_FALSE(store.SetAchievement("first_win"));
    store.RunCallbacks();
    EXPECT_TRUE(store.isReady());
    EXPECT_EQ(store.GetAchievement("first_win"), false);
}

TEST(OfflineStoreService, TypedTextComesInALaterFrameAndIsCutToLength) {
    OfflineStoreService store;
    store.Initialize();
    int closed = 0;
    store.textInputClosed.AddListener([&] { ++closed; });
    EXPECT_FALSE(store.OpenTextInput("Anna", 5));

    store.typedText = "名前前前前前";
    EXPECT_TRUE(store.OpenTextInput("Anna", 5));
    EXPECT_EQ(closed, 0);
    store.RunCallbacks();
    store.RunCallbacks();

    EXPECT_EQ(closed, 1);
    EXPECT_EQ(store.enteredText(), "名前前前前");
}

}  // namespace
}  // namespace engine
