#pragma once

#include <memory>
#include <string>

namespace game {

class IStorage;
class PlatformService;
enum class GameLanguage;

/// Through this the game speaks to its platform. Before that is ready, and where it never will be,
/// each answer is what holds for a computer without a store.
class PlatformServiceFacade {
public:
    /// Null while none is ready.
    static PlatformService* Service();

    /// Where the player's saves lie. Null while nobody knows.
    static std::unique_ptr<IStorage> MakeStorage();

    static GameLanguage GetPlatformLanguage();
    static bool CanChangeResolution();
    static bool CanChangeScreenMode();

    // A name can be typed on a keyboard that the platform shows. Whoever shows it asks in each
    // frame whether the player is done. What he has typed goes through the name field's own filter;
    // it may be empty.

    static bool ShowTextInput(const std::string& text, int maxLength);
    static bool IsTextInputDone();
    static std::string GetEnteredText();

    /// Tells the platform once, as long as the game runs, that the player has lit the fire of the
    /// old road by lantern light. Before he has it tells nothing.
    static void NotifyPlatformEvent();
};

}  // namespace game
