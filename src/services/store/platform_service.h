#pragma once

#include <memory>
#include <string>

namespace game {

class IStorage;
enum class AchievementId : int;
enum class GameLanguage;

/// What the game needs of whatever it runs on: where the player's saves lie, what he speaks, what
/// he has achieved, and a keyboard on the screen for who has none.
class PlatformService {
public:
    virtual ~PlatformService() = default;

    /// Once a frame.
    virtual void Update() {}
    /// Nothing below is asked before.
    virtual bool IsReady() const = 0;
    /// It will never be ready.
    virtual bool HasRefused() const { return false; }

    /// Where the player's saves lie.
    virtual std::unique_ptr<IStorage> MakeStorage() const = 0;

    virtual GameLanguage GetLanguage() const = 0;
    /// A handheld's screen has one resolution and is always full.
    virtual bool CanChangeResolution() const = 0;
    virtual bool CanChangeScreenMode() const = 0;

    // The keyboard on the screen. What was typed can be had once it is done.

    virtual bool IsTextInputAvailable() const = 0;
    /// False when it doesn't open.
    virtual bool ShowTextInput(const std::string& text, int maxLength) = 0;
    virtual bool IsTextInputDone() const = 0;
    virtual std::string GetEnteredText() const = 0;

    /// `PlatformServiceFacade::NotifyPlatformEvent` tells when.
    virtual void OnPlatformEvent() {}

    // Achievements.

    virtual bool IsUnlocked(AchievementId id) = 0;
    virtual void Unlock(AchievementId id) = 0;
    virtual void Clear(AchievementId id) = 0;
    virtual void ClearAll() = 0;
};

}  // namespace game
