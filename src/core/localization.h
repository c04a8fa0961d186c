#pragma once

#include <array>

namespace game {

/// As saves and options store it.
enum class GameLanguage {
    /// Stands for the language that is set.
    Current = 0,
    Japanese = 1,
    English = 2,
    ChineseSimplified = 3,
    French = 4,
    German = 5,
    Spanish = 6,
    Polish = 7,
    Portuguese = 8,
};

/// The language in which the game speaks. Whoever shows a text asks for it anew, so that a change
/// shows at once.
class Localization {
public:
    /// All that the game speaks.
    static constexpr std::array languages{
        GameLanguage::Japanese, GameLanguage::English,   GameLanguage::ChineseSimplified,
        GameLanguage::French,   GameLanguage::German,    GameLanguage::Spanish,
        GameLanguage::Polish,   GameLanguage::Portuguese};

    /// `GameLanguage::Current`, in which there is no text, until somebody sets another one.
    static GameLanguage Current();
    static void SetCurrent(GameLanguage language);

    /// Some languages write 2,5 where others write 2.5.
    static char DecimalMark();

    static void InitFromSystem() { SetCurrent(MapSystemLanguage()); }
    /// English, when the game doesn't speak the user's language.
    static GameLanguage MapSystemLanguage();
};

}  // namespace game
