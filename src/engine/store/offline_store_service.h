#pragma once

#include <vector>

#include "engine/store/store_service.h"

namespace engine {

/// Keeps in the player's data folder what a store would, or in memory when the host has no folder.
/// Ready at once, unless a test wants it otherwise.
class OfflineStoreService : public StoreService {
public:
    /// What a test may change at any time.
    bool refuses = false;
    /// So many calls of `RunCallbacks` pass before it is ready.
    int delay = 0;
    bool handheld = false;
    /// What the player will type; without it there is no keyboard.
    std::optional<std::string> typedText;

    bool Initialize() override;
    bool isReady() const override { return initialized_ && delay <= 0; }
    void Shutdown() override { initialized_ = false; }
    void RunCallbacks() override;

    uint64_t userId() const override { return player_.userId; }
    SystemLanguage language() const override { return Application::systemLanguage(); }
    bool isHandheld() const override { return handheld; }
    bool isBigScreenMode() const override { return typedText.has_value(); }

    bool OpenTextInput(std::string_view text, int maxLength) override;
    std::string enteredText() const override { return enteredText_; }

    bool RequestStats() override { return isReady(); }
    std::optional<bool> GetAchievement(const std::string& name) override;
    bool SetAchievement(const std::string& name) override;
    bool ClearAchievement(const std::string& name) override;
    bool StoreStats() override { return isReady() && Save(); }

    /// There is no page to show without a store.
    void OpenStorePage(uint32_t) override {}

private:
    struct Player {
        uint64_t userId = 0;
        std::vector<std::string> achievements;

        static void Describe(auto& record) {
            record.Field("userId", &Player::userId);
            record.Field("achievements", &Player::achievements);
        }
    };

    void Load();
    bool Save() const;

    Player player_;
    bool initialized_ = false;
    bool isTyping_ = false;
    std::string enteredText_;
};

}  // namespace engine
