#include "effects/weapons/guns/weapon_sound_bank.h"

#include "effects/weapons/pool/effect_pool_manager.h"
#include "engine/base/state.h"
#include "engine/base/time.h"
#include "engine/math/random.h"
#include "engine/object/describe.h"

namespace game {

using engine::AudioClip;
using engine::AudioSource;
using engine::Random;
using engine::Ref;
using engine::Vector3;

namespace {

/// How a sound is played: with a random pitch from `pitch` to 1, and a random volume from `volume`
/// to 1. The sound becomes quieter only beyond `minDistance` units from the listener.
struct Voice {
    float pitch;
    float volume;
    float minDistance;
};

constexpr ForWeapons<Voice> shotVoices{{{
    {0.95f, 0.8f, 5},   // Sparks
    {0.95f, 0.8f, 30},  // Bolt
    {0.9f, 0.8f, 6},    // Needle
    {0.9f, 0.8f, 8},    // Hail
    {0.8f, 0.8f, 8},    // Ember
    {0.8f, 0.8f, 4},    // Lance
    {0.8f, 0.8f, 4},    // Wisp
    {},                 // Ray
    {},                 // Beam
    {},                 // Storm
    {},                 // Flame
    {0.9f, 0.8f, 20},   // Dart
}}};
constexpr ForWeapons<Voice> impactVoices{{{
    {0.95f, 0.6f, 7},   // Sparks
    {0.95f, 0.8f, 50},  // Bolt
    {0.9f, 0.8f, 8},    // Needle
    {0.9f, 0.8f, 7},    // Hail
    {0.8f, 0.8f, 25},   // Ember
    {0.8f, 0.8f, 20},   // Lance
    {0.8f, 0.8f, 50},   // Wisp
    {},                 // Ray
    {},                 // Beam
    {},                 // Storm
    {},                 // Flame
    {0.8f, 0.8f, 20},   // Dart
}}};
constexpr Voice startVoice{0.8f, 0.8f, 50};
constexpr Voice loopVoice{0.95f, 0.95f, 50};
constexpr Voice endVoice{0.8f, 0.8f, 50};

void Play(AudioSource& source, const Voice& voice, bool loop = false) {
    source.pitch = Random::Range(voice.pitch, 1.0f);
    source.volume = Random::Range(voice.volume, 1.0f);
    source.minDistance = voice.minDistance;
    source.loop = loop;
    source.Play();
}

}  // namespace

Ref<WeaponSoundBank> WeaponSoundBank::Instance() { return engine::State<Ref<WeaponSoundBank>>(); }

void WeaponSoundBank::Awake() { engine::State<Ref<WeaponSoundBank>>() = this; }

void WeaponSoundBank::Update() {
    shotTimer_ += engine::Time::deltaTime();
    impactTimer_ += engine::Time::deltaTime();
}

Ref<AudioSource> WeaponSoundBank::Take(const Ref<AudioClip>& clip, const Vector3& position,
                                       const Ref<engine::Transform>& parent) const {
    auto sound = EffectPoolManager::SharedPool().Spawn(audioPrefab, clip, position, parent);
    return sound ? sound->GetComponent<AudioSource>() : nullptr;
}

void WeaponSoundBank::PlayShot(WeaponType type, const Vector3& position) {
    if (shotTimer_ < sounds[type].shotCooldown) return;
    auto source = Take(sounds[type].shotClip, position);
    if (!source) return;
    Play(*source, shotVoices[type]);
    shotTimer_ = 0.0f;
}

void WeaponSoundBank::PlayImpact(WeaponType type, const Vector3& position) {
    const auto& clips = sounds[type].impactClips;
    if (clips.empty() || impactTimer_ < sounds[type].impactCooldown) return;
    const int chosen = Random::Range(0, static_cast<int>(clips.size()));
    auto source = Take(clips[static_cast<size_t>(chosen)], position);
    if (!source) return;
    Play(*source, impactVoices[type]);
    impactTimer_ = 0.0f;
}

void WeaponSoundBank::PlayStart(WeaponType type, const Vector3& position,
                                const Ref<engine::Transform>& parent) {
    auto start = Take(sounds[type].startClip, position);
    if (!start) return;
    auto loop = Take(sounds[type].loopClip, position, parent);
    if (!loop) return;
    Play(*start, startVoice);
    Play(*loop, loopVoice, true);
}

void WeaponSoundBank::PlayEnd(WeaponType type, const Vector3& position) {
    if (auto source = Take(sounds[type].endClip, position)) Play(*source, endVoice);
}

void WeaponSounds::Describe(engine::Type<WeaponSounds>& type) {
    type.Field("shotClip", &WeaponSounds::shotClip);
    type.Field("impactClips", &WeaponSounds::impactClips);
    type.Field("shotCooldown", &WeaponSounds::shotCooldown);
    type.Field("impactCooldown", &WeaponSounds::impactCooldown);
    type.Field("startClip", &WeaponSounds::startClip);
    type.Field("loopClip", &WeaponSounds::loopClip);
    type.Field("endClip", &WeaponSounds::endClip);
}

void WeaponSoundBank::Describe(engine::Type<WeaponSoundBank>& type) {
    type.Base<Behaviour>();
    type.Field("audioPrefab", &WeaponSoundBank::audioPrefab);
    type.Field("sounds", &WeaponSoundBank::sounds);
    type.OnAwake(&WeaponSoundBank::Awake);
    type.OnUpdate(&WeaponSoundBank::Update);
}

}  // namespace game
