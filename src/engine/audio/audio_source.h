#pragma once

#include <optional>

#include "engine/audio/audio_clip.h"
#include "engine/object/behaviour.h"

namespace engine {

class AudioMixer;
struct HeardSound;

/// Plays sounds. They take as long as the clock of the frames says, with and without a sound
/// device, and end when the source is switched off.
class AudioSource : public Behaviour {
public:
    /// What `Play` plays.
    Ref<AudioClip> clip;
    bool loop = false;
    /// 0 to 1.
    float volume = 1.0f;
    /// 2 plays twice as fast and an octave higher.
    float pitch = 1.0f;
    /// When there are more sounds than can be heard, those with the highest numbers are left out.
    int priority = 128;
    /// Plays the clip whenever the source is switched on.
    bool playOnAwake = true;

    /// Heard from where the object stands; all around otherwise.
    bool positioned = false;
    /// Up to here it is as loud as it can be, and at twice the distance half as loud.
    float minDistance = 1.0f;

    /// It goes through these volumes of the mixer. Without a mixer it is heard as it is.
    Ref<AudioMixer> mixer;
    std::vector<std::string> mixerVolumes;

    /// Goes on after `Pause`, or else starts the clip from its beginning.
    void Play();
    void Pause();
    /// Goes on after `Pause`, and does nothing else.
    void Resume() { isPaused_ = false; }
    void Stop();
    /// Plays a clip over all that the source plays already, once.
    void PlayOneShot(const Ref<AudioClip>& clip, float volume = 1.0f);

    /// Until the last sound has ended, but not while they are paused.
    bool isPlaying() const;
    bool isPaused() const { return isPaused_; }

    static void Describe(Type<AudioSource>& type);

private:
    friend class Frame;

    struct Sound {
        uint64_t id;
        Ref<AudioClip> clip;
        float volume;
        float time = 0.0f;
        /// Its time begins to pass with the frame in which it is heard first.
        bool isHeard = false;

        /// False when it is over.
        bool Advance(float seconds, bool isLooping);
    };

    /// Before anybody asks who still plays.
    static void BeginFrame();
    /// Has the backend play what all sources sound like now.
    static void EndFrame();

    void Show();
    void Hide();
    void Advance(float seconds);
    void AddTo(std::vector<HeardSound>& heard);

    std::optional<Sound> main_;
    std::vector<Sound> oneShots_;
    bool isPaused_ = false;
};

}  // namespace engine
