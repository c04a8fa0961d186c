#pragma once

#include <map>
#include <vector>

#include "engine/object/describe.h"
#include "engine/store/store_service.h"

namespace engine {

/// Keeps in the player's data folder what a store would, or in memory when the host has no folder.
/// Ready at once, unless a test wants it otherwise. The player's id names and opens all saves, so
/// it lies in two files: one that is damaged is moved aside and written anew from the other. While
/// a file can't be read that may hold the only one, the service refuses to start.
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
    bool CorrectUserId(uint64_t id) override;
    std::string language() const override;
    bool isHandheld() const override { return handheld; }
    bool isBigScreenMode() const override { return typedText.has_value(); }

    bool OpenTextInput(std::string_view text, int maxLength) override;

    bool RequestStats() override { return isReady(); }
    std::optional<bool> GetAchievement(const std::string& name) override;
    bool SetAchievement(const std::string& name) override;
    bool ClearAchievement(const std::string& name) override;
    /// Leaves alone what another open game has set and cleared.
    bool StoreStats() override;

    /// There is no page to show without a store.
    void OpenStorePage(uint32_t) override {}

private:
    struct Player {
        uint64_t userId = 0;
        std::vector<std::string> achievements;
        /// Of all above. Files of earlier games have none, which reads as 0.
        uint64_t checksum = 0;

        uint64_t ComputeChecksum() const;

        static void Describe(auto& record) {
            record.Field("userId", &Player::userId);
            record.Field("achievements", &Player::achievements);
            record.Field("checksum", &Player::checksum);
        }
    };

    // Whoever calls one of these holds the folder's lock.

    /// Takes the player from the files, or a new one where there is none. False when he may be
    /// known, but not to us.
    bool Read();
    bool Write();
    void Warn(const std::string& text) const;

    Player player_;
    /// Achievements that this game has set or cleared since the last `StoreStats`.
    std::map<std::string, bool> changes_;
    bool initialized_ = false;
    /// The next `RunCallbacks` tells it.
    std::optional<std::string> enteredText_;
};

}  // namespace engine
