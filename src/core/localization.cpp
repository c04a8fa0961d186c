#include "core/localization.h"

#include "engine/app/application.h"
#include "engine/base/state.h"

namespace game {

namespace {

struct LanguageSetting {
    GameLanguage current = GameLanguage::Current;
};

}  // namespace

GameLanguage Localization::Current() { return engine::State<LanguageSetting>().current; }

void Localization::SetCurrent(GameLanguage language) {
    engine::State<LanguageSetting>().current = language;
}

char Localization::DecimalMark() {
    switch (Current()) {
        case GameLanguage::French:
        case GameLanguage::German:
        case GameLanguage::Spanish:
        case GameLanguage::Polish:
        case GameLanguage::Portuguese: return ',';
        default: return '.';
    }
}

GameLanguage Localization::MapSystemLanguage() {
    using enum engine::SystemLanguage;
    switch (engine::Application::systemLanguage()) {
        case Japanese: return GameLanguage::Japanese;
        case ChineseSimplified: return GameLanguage::ChineseSimplified;
        case French: return GameLanguage::French;
        case German: return GameLanguage::German;
        case Spanish: return GameLanguage::Spanish;
        case Polish: return GameLanguage::Polish;
        case Portuguese: return GameLanguage::Portuguese;
        case English: break;
    }
    return GameLanguage::English;
}

}  // namespace game
