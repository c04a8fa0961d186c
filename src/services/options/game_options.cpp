#include "services/options/game_options.h"

#include <algorithm>

#include "assets/asset_registry.h"
#include "audio/audio_manager.h"
#include "core/core_utilities.h"
#include "engine/base/state.h"
#include "progression/state/save_records.h"
#include "services/store/platform_service_facade.h"
#include "ui/text_label.h"

namespace game {

namespace {

struct Options {
    GameOptions current = GameOptions::Default();
    int revision = 0;
};

constexpr float volumeSteps = 10.0f;

void LoadVolume(int& volume, float saved) {
    if (saved < 0.0f) return;
    volume = CoreUtilities::RoundNearlyInteger(std::min(saved, 1.0f) * volumeSteps);
}

float ToVolume(int steps) { return static_cast<float>(steps) / volumeSteps; }

}  // namespace

void AudioOptions::ApplyAll() const {
    AudioManager::SetVolumes(ToVolume(master), ToVolume(music), ToVolume(effects));
    AudioManager::SetStoredVolumes(ToVolume(master), ToVolume(music), ToVolume(effects));
}

void AudioOptions::ApplyMaster() const { AudioManager::SetMasterVolume(ToVolume(master)); }
void AudioOptions::ApplyMusic() const { AudioManager::SetMusicVolume(ToVolume(music)); }
void AudioOptions::ApplyEffects() const { AudioManager::SetSfxVolume(ToVolume(effects)); }

GameOptions& GameOptions::Current() { return engine::State<Options>().current; }

GameOptions GameOptions::Default() {
    GameOptions options;
    options.general.language = PlatformServiceFacade::GetPlatformLanguage();
    options.display = DisplaySettings::Default();
    return options;
}

GameOptions GameOptions::LoadFromHeader(const SaveHeader& header) {
    GameOptions options = Default();
    const auto language = static_cast<GameLanguage>(header.language);
    if (std::ranges::count(Localization::languages, language) > 0) {
        options.general.language = language;
    }
    options.general.screenShake = header.screenShake;
    LoadVolume(options.audio.master, header.masterVolume);
    LoadVolume(options.audio.music, header.musicVolume);
    LoadVolume(options.audio.effects, header.effectsVolume);
    options.display.LoadFrom(header.display);
    options.keyboard.FromHeader(header.keyboardBindings);
    options.gamepad.FromHeader(header.gamepadBindings);
    return options;
}

void GameOptions::SaveTo(SaveHeader& header) const {
    header.language = static_cast<int>(general.language);
    header.screenShake = general.screenShake;
    header.masterVolume = ToVolume(audio.master);
    header.musicVolume = ToVolume(audio.music);
    header.effectsVolume = ToVolume(audio.effects);
    header.display = display.Capture();
    header.keyboardBindings = keyboard.ToHeader();
    header.gamepadBindings = gamepad.ToHeader();
}

void GameOptions::Apply() const {
    if (general.language != Localization::Current()) {
        Localization::SetCurrent(general.language);
        if (AssetRegistry::HasInstance()) AssetRegistry::LoadLanguageAssets(general.language);
    }
    audio.ApplyAll();
    display.ApplyAll();
    keyboard.Apply();
    gamepad.Apply();
    TextLabel::SetOptionsRevision(++engine::State<Options>().revision);
}

}  // namespace game
