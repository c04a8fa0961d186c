#pragma once

#include <string>

#include "engine/object/type.h"

namespace engine {

enum class Platform { Desktop, Ios, Android };

/// The languages that the game knows; a system in any other counts as English.
enum class SystemLanguage {
    English,
    Japanese,
    ChineseSimplified,
    French,
    German,
    Spanish,
    Polish,
    Portuguese,
};

/// What the game runs on. The player program takes it from the machine; a test sets what it needs,
/// and has a desktop in English otherwise.
struct Host {
    Platform platform = Platform::Desktop;
    SystemLanguage language = SystemLanguage::English;
    /// False while content is made: components then leave alone what they would do in play.
    bool isPlaying = true;
    /// Where the game may write, without a trailing separator. A test that writes names a folder of
    /// its own.
    std::string dataPath;
    /// Where the program lies, with what whoever installed it put beside it. Tests have none.
    std::string programPath;

    /// The user's own folder for this game, made if need be, and the user's language. An `Error`
    /// when the user has no home.
    static Host ThisMachine(const std::string& game);
};

/// The player turned to the game's window (true) or away from it (false).
struct ApplicationFocusCallback : Callback<bool> {};

/// The player closes the game's window. Whoever asks him first says true: then it stays. Scenes are
/// told before what lives as long as the game.
struct ApplicationCloseCallback : Callback<bool&> {};

class Application {
public:
    /// The frame still runs to its end.
    static void Quit();
    /// The window's call: quits, unless a component keeps the game open.
    static void Close();
    static bool isQuitting();

    /// Frames a second; -1 leaves it to the screen. Headless runs never wait.
    static int targetFrameRate();
    static void SetTargetFrameRate(int framesPerSecond);

    static bool isPlaying() { return host().isPlaying; }
    static Platform platform() { return host().platform; }
    static bool isMobilePlatform() { return platform() != Platform::Desktop; }
    static SystemLanguage systemLanguage() { return host().language; }

    /// The folder for what outlives the game; an error when the host has none. Content may lie
    /// where nobody can write, so what the game exports goes to the same place.
    static const std::string& persistentDataPath();
    static const std::string& dataPath() { return persistentDataPath(); }

    static Host& host();

    /// The window's call: tells all components that describe an `ApplicationFocusCallback`.
    static void TellFocus(bool hasFocus);
};

}  // namespace engine
