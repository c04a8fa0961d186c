#pragma once

#include "core/localization.h"
#include "services/options/binding_set.h"
#include "services/options/display_settings.h"

namespace game {

struct SaveHeader;

struct GeneralOptions {
    GameLanguage language{};
    /// When one of the party is hit.
    bool screenShake = true;

    bool operator==(const GeneralOptions&) const = default;
};

/// From 0 to 10.
struct AudioOptions {
    int master = 10;
    int music = 5;
    int effects = 5;

    void ApplyAll() const;
    // One of them, while the others stay as they are heard.
    void ApplyMaster() const;
    void ApplyMusic() const;
    void ApplyEffects() const;

    bool operator==(const AudioOptions&) const = default;
};

/// All that a player can set. They lie in his saves. Screens change a copy:
///
///     GameOptions changed = GameOptions::Current();
///     changed.audio.music = 3;
///     changed.audio.ApplyAll();          // to try it
///     GameOptions::Current().Apply();    // back, or:
///     GameOptions::Current() = changed;  // to keep it
///     GameOptions::Current().Apply();
///     SaveData::SaveSettings();
struct GameOptions {
    GeneralOptions general;
    AudioOptions audio;
    DisplaySettings display;
    BindingSet keyboard{BindingSet::Device::Keyboard};
    BindingSet gamepad{BindingSet::Device::Gamepad};

    /// Those that the game plays by.
    static GameOptions& Current();
    /// Those that fit the platform and the screen.
    static GameOptions Default();

    /// What a save says. Whatever makes no sense here, or is missing, is as in `Default`.
    static GameOptions LoadFromHeader(const SaveHeader& header);
    void SaveTo(SaveHeader& header) const;

    /// From now on they hold.
    void Apply() const;

    bool operator==(const GameOptions&) const = default;
};

}  // namespace game
