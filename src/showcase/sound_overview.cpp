#include "showcase/sound_overview.h"

#include <algorithm>

#include "audio/audio_manager.h"
#include "audio/sfx_request_queue.h"
#include "audio/sound_bank.h"
#include "engine/object/describe.h"
#include "engine/widgets/button.h"
#include "engine/widgets/slider.h"

namespace game {

using engine::AudioClip;
using engine::AudioSource;
using engine::Ref;

namespace {

constexpr engine::Color light{0.79f, 0.50f, 0.16f};
constexpr float fadeSeconds = 2.0f;

bool IsHeard(std::string_view clip) {
    const auto sources = AudioManager::Instance()->gameObject()->GetComponents<AudioSource>();
    return std::ranges::any_of(sources, [&](const Ref<AudioSource>& source) {
        return source->isPlaying() && source->clip && source->clip->name() == clip;
    });
}

void HoldOrRelease(int windUp) {
    if (IsHeard(SoundBank::GetClipForType(windUp)->name())) {
        SfxRequestQueue::ReleaseLoop(windUp);
    } else {
        SfxRequestQueue::AcquireLoopSlot(windUp);
    }
}

void PlayOrFadeOut(const std::string& music) {
    if (IsHeard(music)) {
        AudioManager::FadeOutMusic(fadeSeconds);
    } else {
        AudioManager::PlayMusicByKey(music, fadeSeconds, true);
    }
}

}  // namespace

void SoundOverview::Describe(engine::Type<SoundOverview>& type) {
    type.Base<Behaviour>();
    type.Field("tile", &SoundOverview::tile);
    type.Field("bank", &SoundOverview::bank);
    type.Field("effects", &SoundOverview::effects);
    type.Field("music", &SoundOverview::music);
    type.Field("effectKeys", &SoundOverview::effectKeys);
    type.Field("musicKeys", &SoundOverview::musicKeys);
    type.Field("masterVolume", &SoundOverview::masterVolume);
    type.Field("musicVolume", &SoundOverview::musicVolume);
    type.Field("sfxVolume", &SoundOverview::sfxVolume);
    type.OnStart(&SoundOverview::Start);
    type.OnUpdate(&SoundOverview::Update);
    type.OnDestroy(&SoundOverview::OnDestroy);
}

void SoundOverview::Start() {
    SfxRequestQueue::Init();
    AddBank();
    for (int place = 0; const auto& key : effectKeys) {
        AddTile(effects, place++, key, [key] { SfxRequestQueue::AddKeyRequest(key); });
    }
    for (int place = 0; const auto& key : musicKeys) {
        AddTile(music, place++, key, [key] { PlayOrFadeOut(key); });
    }
    FollowSliders();
}

void SoundOverview::AddBank() {
    std::vector<Ref<AudioClip>> sounds;
#define SOUND(name) sounds.push_back(SoundBank::get_##name())
#include "audio/sound_bank.inc"

    for (int place = 0; const auto& sound : sounds) {
        std::function<void()> play = [sound] { SfxRequestQueue::AddEntryRequest(sound); };
        for (int windUp : {10, 20}) {
            if (sound == SoundBank::GetClipForType(windUp)) {
                play = [windUp] { HoldOrRelease(windUp); };
            }
        }
        AddTile(bank, place++, sound->name(), std::move(play));
    }
}

void SoundOverview::AddTile(const Ref<engine::Transform>& parent, int place,
                            const std::string& clip, std::function<void()> play) {
    std::string words = clip;
    std::ranges::replace(words, '_', ' ');
    auto& added = tiles_.emplace_back(clip, OverviewTile(tile, parent, place, words));
    added.tile.object().GetComponent<engine::Button>()->onClick.AddListener(std::move(play));
}

void SoundOverview::FollowSliders() {
    const auto audio = AudioManager::Instance();
    masterVolume->SetValue(audio->MasterVolume);
    musicVolume->SetValue(audio->MusicVolume);
    sfxVolume->SetValue(audio->SfxVolume);
    masterVolume->onValueChanged.AddListener(AudioManager::SetMasterVolume);
    musicVolume->onValueChanged.AddListener(AudioManager::SetMusicVolume);
    sfxVolume->onValueChanged.AddListener(AudioManager::SetSfxVolume);
}

void SoundOverview::Update() {
    SfxRequestQueue::Tick();
    for (auto& [clip, tile] : tiles_) {
        tile.Show(IsHeard(clip) ? std::optional(light) : std::nullopt);
    }
}

void SoundOverview::OnDestroy() { SfxRequestQueue::Reset(); }

}  // namespace game
